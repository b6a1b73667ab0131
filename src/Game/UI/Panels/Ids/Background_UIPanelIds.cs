/*
 * Lists the ids of the background panels; each takes its text from its field name, so renaming a
 * field changes the id.
 */
namespace Korvu.Game.UI;

/// <summary>"Dozid" means the dojo.</summary>
[PanelIds]
public static class Background_UIPanelIds
{
    public static readonly PanelID Arena_3D = nameof(Arena_3D);
    public static readonly PanelID DozidBackdrop_2D = nameof(DozidBackdrop_2D);
    public static readonly PanelID Dozid_3D = nameof(Dozid_3D);
    public static readonly PanelID SolidColourBackdrop_2D = nameof(SolidColourBackdrop_2D);
}
