/*
 * Places an empty panel in the 3D scene and widens the main camera's view to fit a reference
 * aspect.
 */
namespace Korvu.Game.Screens.MainMenu;

/// <summary>A flat background in the 3D scene. Currently unused.</summary>
public sealed class PNL_Background3D : UIPanel
{
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_Background3D>(Korvu.Game.UI.Background_UIPanelIds.Dozid_3D, static _ => { });

    public Vector2 aspectRatioReference { get; set; } = new(16, 9);

    protected override void OnInit()
    {
        Object.Position = new(0, 0, 100);
        // Normalises to a turn of -90 degrees about the X axis.
        Object.Rotation = Quaternion.Normalize(new(-90, 0, 0, 90));
        if (World.Stage.MainCamera is not { } camera)
            return;
        var (screenAspect, backgroundAspect) = (World.Screen.Aspect, aspectRatioReference.X / aspectRatioReference.Y);
        // Keeps the full reference width in view on narrower screens: at 4:3 the factor is 4/3, so
        // 4.5 becomes 6 and the view is 16 wide. Wider screens keep 4.5.
        camera.OrthographicSize = aspectRatioReference.Y / 2 * MathF.Max(1, backgroundAspect / screenAspect);
    }
}
