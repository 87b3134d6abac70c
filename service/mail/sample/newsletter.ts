/** A letter that a shop sends to many: a page of its own, with a picture that comes along. */
export const greenLetter = `
<style>
  .letter { width: 600px; max-width: 100%; margin: 0 auto; padding: 28px 0 40px; color: #17211c; font-family: Jost, "Century Gothic", sans-serif; }
  .letter h1 { margin: 32px 0 0; font-size: 46px; font-weight: 500; line-height: 1.04; }
  .letter p { max-width: 500px; font-size: 18px; line-height: 1.55; }
  .letter .order { display: inline-block; margin-top: 8px; padding: 11px 22px; background: #0f4a38; color: #ffffff; text-decoration: none; }
</style>
<div class="letter">
  <table width="100%"><tr>
    <td><b style="font-size: 22px">sahl</b></td>
    <td align="right" style="color: #5d6a62">Letter 31, October</td>
  </tr></table>
  <img src="cid:green-tiles@sahl" width="600" alt="A wall of green tiles" style="display: block; width: 100%; margin-top: 24px">
  <h1>The green is back</h1>
  <p>Fired twice, cut by hand, and no two alike. It left the kiln the colour of a pond at noon and cooled down to bottle glass. We have looked at little else since.</p>
  <p>Come and hold one against the light.</p>
  <p><a class="order" href="https://sahl-tiles.example/samples">Order a sample</a></p>
  <p style="color: #5d6a62; font-size: 14px">Sahl Tiles. You get this letter because you once asked us for a blue.</p>
</div>`;
