/** Files that a click runs or mounts, or that change the system; by system. */
const LAUNCHER_EXTENSIONS: ReadonlySet<string> = new Set(
  [
    // macOS
    "app command tool terminal workflow action scpt applescript pkg mpkg dmg sparseimage sparsebundle",
    "webloc inetloc fileloc prefpane kext plugin saver mobileconfig osax scptd widget",
    // Unix shells, Linux launchers and installers
    "sh bash zsh csh ksh run desktop appimage deb rpm bin fish pl rb flatpakref flatpakrepo snap",
    // Windows
    "exe bat cmd com scr msi msp lnk url pif cpl msc reg hta gadget ps1 psm1 js jse vbs vbe wsf wsh",
    "ws wsc sct scf shb shs inf ins isp mst msh msh1 msh2 mshxml msh1xml msh2xml ps1xml ps2 ps2xml",
    "psc1 psc2 psd1 vb vbscript xbap xll diagcab appref-ms library-ms search-ms searchconnector-ms",
    "settingcontent-ms chm msix msixbundle appx appxbundle appinstaller application iso img vhd vhdx",
    "wsb msu website mht mhtml",
    // Runtimes of any system
    "jar py pyw pyz pyzw pyc pyo jnlp",
  ].flatMap((line) => line.split(" ")),
);

/** From the last dot on, in lower or upper case as written; a leading dot starts no extension. */
export function extensionOf(name: string): string {
  const dot = name.lastIndexOf(".");
  return dot > 0 ? name.slice(dot) : "";
}

export function isLauncherFile(name: string): boolean {
  return LAUNCHER_EXTENSIONS.has(extensionOf(name).slice(1).toLowerCase());
}
