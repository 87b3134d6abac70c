/** The build writes such a file into the program, as a data URL. */
declare module "*?inline" {
  const url: string;
  export default url;
}
