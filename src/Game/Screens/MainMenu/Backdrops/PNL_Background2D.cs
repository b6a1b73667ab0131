/*
 * Offers two flat backdrops as panel references, a yard picture built by Scenery and a painted
 * sunburst; the class adds no behaviour to UIPanel.
 */
namespace Korvu.Game.Screens.MainMenu;

public sealed class PNL_Background2D : UIPanel
{
    public static UIPanelReference DojoYard =>
        UIPanelReference.Create<PNL_Background2D>(Background_UIPanelIds.DozidBackdrop_2D, static panel =>
            Scenery.AddTo(panel.Object, "yard"));

    public static UIPanelReference Sunburst =>
        UIPanelReference.Create<PNL_Background2D>(Background_UIPanelIds.SolidColourBackdrop_2D, static panel =>
            panel.Object.AddCustomPainting(static (canvas, area) =>
            {
                using var wholeArea = Skia.RoundRect(area, radius: 0);
                canvas.FillWithGradient(wholeArea, Skia.Hex("#FFD08A"), Skia.Hex("#EE8A62"));
                canvas.DrawGlow(area.MidX, area.MidY, area.Width * 0.45f, Skia.Hex("#FFF3C8"), strength: 0.8f);
                // The rays reach 0.7 of the width from the centre, past the glow at 0.45. The
                // negative margins below let the painting extend 60 units beyond each edge.
                canvas.DrawRays(area.MidX, area.MidY, area.Width * 0.7f, Skia.Hex("#FFF8DC"),
                    rayCount: 14, strength: 0.3f);
            }).Area.Fill(left: -60, bottom: -60, right: -60, top: -60));
}
