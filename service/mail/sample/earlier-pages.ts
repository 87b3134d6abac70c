/* Pages as people send them: long, and seldom finished. */

/** Made in an office program by somebody in a hurry: tags that never end, and a table in a table. */
export const priceTable = (thing: string, mm: number, aed: string) => `
<html><body bgcolor=#FFFFFF><font face=Calibri size=3>Dear Ms Haddad,<p>Please find our offer below
<table border=1 cellpadding=6 width=900><tr><td><b>Item<td><b>Size<td><b>AED
<tr><td>${thing}<td>${mm} mm<td>${aed}
<tr><td>Handles<td>2 pcs<td>included
<tr><td colspan=3><table width=100%><tr><td>Delivery<td align=right>included</table>
</table></font></b><p>Gulf Carpentry, Sales<br><font size=1 color=gray>This message is for its reader only`;

/** Every shade that there is, one below the other. */
export function catalogue(thing: string, mm: number): string {
  const rows = Array.from({ length: 120 }, (_, number) => {
    const hue = 90 + number;
    const colour = `hsl(${hue} 38% ${28 + (number % 7) * 6}%)`;
    return `<tr><td>${number + 1}</td><td style="background:${colour}" width="260">&nbsp;</td><td>${mm} x ${mm / 10}</td></tr>`;
  });
  return `<h2 style="font-weight:500">120 greens for a ${thing}</h2><table cellspacing="6">${rows.join("")}</table>`;
}

/** A shop's letter to many, with a picture that comes along. */
export const shopLetter = (day: string, heading: string, text: string) => `
<div style="max-width:600px;margin:0 auto;color:#17211c;font-family:Georgia,serif">
  <p style="color:#5d6a62">sahl, ${day}</p>
  <h1 style="font-weight:500;font-size:36px">${heading}</h1>
  <img src="cid:tiles@sahl" width="600" alt="Tiles" style="display:block;width:100%">
  <p style="font-size:17px;line-height:1.6">${text}</p>
  <p style="color:#5d6a62;font-size:13px">You get this letter because you once asked us for a blue.</p>
</div>`;
