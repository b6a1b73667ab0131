namespace Korvu.Game.Screens.MainMenu;

/// <summary>A background for screens that have none of their own.</summary>
public sealed class PNL_Background2D : UIPanel
{
    public static UIPanelReference Dojo =>
        UIPanelReference.Of<PNL_Background2D>(Background_UIPanelIds.DozidBackdrop_2D, static panel =>
            Scenery.AddTo(panel.Object, "yard"));

    public static UIPanelReference Plain =>
        UIPanelReference.Of<PNL_Background2D>(Background_UIPanelIds.SolidColourBackdrop_2D, static panel =>
            panel.Object.AddDrawing(static (canvas, area) =>
            {
                using var all = Craft.Round(area, 0);
                canvas.Fill(all, Craft.Of("#FFD08A"), Craft.Of("#EE8A62"));
                canvas.Glow(area.MidX, area.MidY, area.Width * 0.45f, Craft.Of("#FFF3C8"), 0.8f);
                canvas.Rays(area.MidX, area.MidY, area.Width * 0.7f, Craft.Of("#FFF8DC"), 14, 0.3f);
            }).Area.Fill(-60, -60, -60, -60));
}
