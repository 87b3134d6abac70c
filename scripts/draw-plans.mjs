/*
 * Draws two plans and a board of materials as SVG and writes them as pictures into the local
 * service's drives. The drawings are strings in one space of 400 by 300 units and share colours
 * and line styles. One headless page shows them in turn, three times as large, and its screenshots
 * become the files.
 */
import { writeFileSync } from "node:fs";
import { chromium } from "@playwright/test";
import { findHeadlessBrowser } from "./browser.mjs";

/** Where the local service has what lies in the sample person's drives. */
const folder = "service/drives/files";

const ink = "#3b3630";
const paper = "#f4efe6";
/**
 * Attributes for measuring lines; set on a path, they win over the stroke that its group hands
 * down.
 */
const dimension = 'stroke="#a89c89" stroke-width=".9"';

/**
 * The outer walls run from 60 to 340 across and from 50 to 250 down, with gaps for doors. The
 * right wall stops at 130 and resumes at 178, and the arc of radius 48 in the third path swings a
 * door over just that gap, so wall and arc must move together.
 */
const floorPlan = `
  <rect width="400" height="300" fill="${paper}"/>
  <g fill="none" stroke="${ink}" stroke-width="1.4">
    <path d="M60 50H340V130M340 178V250H210M160 250H60V50" stroke-width="7"/>
    <path d="M210 50V128M210 172V250" stroke-width="5"/>
    <path d="M340 130A48 48 0 0 1 292 178H340M160 250A50 50 0 0 1 210 200V250" stroke-width="1"/>
    <path d="M66 56h138v22H66zM66 78h22v70H66zM110 60h22v14h-22zM160 60h24v14h-24z"/>
    <path d="M112 112h66v34h-66zM238 92h66v40h-66z" fill="#ddd3c2"/>
    <circle cx="124" cy="158" r="6"/><circle cx="145" cy="158" r="6"/><circle cx="166" cy="158" r="6"/>
    <circle cx="166" cy="67" r="3"/><circle cx="177" cy="67" r="3"/>
    <path d="M246 80h14v10h-14zM282 80h14v10h-14zM246 134h14v10h-14zM282 134h14v10h-14z"/>
    <path d="M226 204h20v40h-20zM246 224h60v20h-60z"/>
    <path d="M60 30H340M60 25v10M210 25v10M340 25v10M40 50V250M35 50h10M35 250h10" ${dimension}/>
  </g>`;

/**
 * Four uprights split the 236 units from 50 to 286 into fifths of 47.2, rounded to 97, 144, 192
 * and 239. The ticks of the measuring line below repeat these numbers, so an upright that moves
 * needs its tick moved too.
 */
const northWall = `
  <rect width="400" height="300" fill="${paper}"/>
  <g fill="none" stroke="${ink}" stroke-width="1.3">
    <path d="M30 235H370" stroke-width="3"/>
    <path d="M50 70H350V235M50 70V235"/>
    <path d="M50 165h236v62H50zM50 160h236v5H50z" fill="#e5dccb"/>
    <path d="M97 165v62M144 165v62M192 165v62M239 165v62"/>
    <path d="M286 78h64v149h-64zM318 78v149" fill="#ddd3c2"/>
    <path d="M50 122h236v4H50z" fill="${ink}"/>
    <path d="M66 108h10v14H66zM80 102h12v20H80zM212 106h9v16h-9zM225 110h14v12h-14z"/>
    <path d="M168 160v-22h14v5" stroke-width="2"/>
    <path d="M50 255H350M50 250v10M97 250v10M144 250v10M192 250v10M239 250v10M286 250v10M350 250v10" ${dimension}/>
  </g>`;

/** A grain or veins: noise of one colour over what it is asked for. */
const texture = (id, frequency, seed, matrix) => `
  <filter id="${id}" x="0" y="0" width="1" height="1">
    <feTurbulence type="fractalNoise" baseFrequency="${frequency}" numOctaves="5" seed="${seed}"/>
    <feColorMatrix values="${matrix}"/>
    <feComposite in2="SourceGraphic" operator="in"/>
    <feMerge><feMergeNode in="SourceGraphic"/><feMergeNode/></feMerge>
  </filter>`;

/**
 * Each matrix fixes the colour and takes only the opacity from the noise: for wood it is 1.5 × red
 * − .45, so noise of .5 gives .3, and .3 or less leaves the base colour bare. Wood's low frequency
 * across and high one down stretch the noise into a horizontal grain. Shadows sit on a group
 * around the rectangle, whose own filter is already its texture.
 */
const materials = `
  ${texture("wood", ".009 .16", 4, "0 0 0 0 .3  0 0 0 0 .17  0 0 0 0 .07  1.5 0 0 0 -.45")}
  ${texture("stone", ".012 .02", 9, "0 0 0 0 .52  0 0 0 0 .38  0 0 0 0 .22  0 3 0 0 -1.35")}
  <filter id="cast" x="-.2" y="-.2" width="1.4" height="1.5">
    <feDropShadow dx="1" dy="4" stdDeviation="5" flood-color="#2a1f14" flood-opacity=".35"/>
  </filter>
  <rect width="400" height="300" fill="#d9d0c1"/>
  <g filter="url(#cast)"><rect x="40" y="36" width="170" height="150" fill="#b98a58" filter="url(#wood)"/></g>
  <g filter="url(#cast)"><rect x="178" y="96" width="176" height="120" fill="#ebe3d6" filter="url(#stone)"/></g>
  <g filter="url(#cast)"><rect x="84" y="164" width="116" height="98" fill="#46523f"/></g>
  <g filter="url(#cast)"><rect x="252" y="44" width="70" height="70" fill="#a65f41"/></g>
  <g filter="url(#cast)">
    <rect x="226" y="192" width="92" height="66" fill="#7d9382"/>
    <path d="M226 214h92M226 236h92M249 192v66M272 192v66M295 192v66" stroke="#d8d5c8" stroke-width="2"/>
  </g>
  <g filter="url(#cast)"><circle cx="334" cy="226" r="17" fill="#b58a45"/></g>`;

const drawings = [
  { file: "floor-plan.png", art: floorPlan },
  { file: "north-wall.png", art: northWall },
  { file: "materials.jpg", art: materials, look: { type: "jpeg", quality: 70 } },
];

const browser = await chromium.launch({ executablePath: findHeadlessBrowser() });
/**
 * The drawing fills this exactly: 400 by 300 units, shown 1200 wide, are 900 high.
 */
const page = await browser.newPage({ viewport: { width: 1200, height: 900 } });
for (const { file, art, look } of drawings) {
  await page.setContent(
    `<body style="margin:0"><svg xmlns="http://www.w3.org/2000/svg" width="1200" viewBox="0 0 400 300" style="display:block">${art}</svg>`,
  );
  // Without a look the screenshot is a PNG; materials asks for JPEG, to match its file name.
  writeFileSync(`${folder}/${file}`, await page.screenshot(look));
}
await browser.close();
