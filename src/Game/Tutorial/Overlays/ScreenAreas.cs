/*
 * Collects the screen rectangles that a speech bubble should keep clear of. FindContentAreas
 * gathers texts, pictures and usable controls from the canvases, then box colliders and
 * WSArrowOverlay arrows as the environment camera sees them, and drops what is off screen or too
 * large. FindSubjectsOfOtherOverlays lists its areas separately and without that filter. The
 * helpers project points to the screen, and BoundsOf wraps them in an upright rectangle. The class
 * keeps no state, so each call searches the world afresh.
 */
using Korvu.Engine.Colliders;
using Korvu.Engine.Text;
using Korvu.Environment;
using Korvu.Game.Tutorial.Anchors;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>Finds the areas of the screen, in pixels, that a speech bubble should not hide.</summary>
static class ScreenAreas
{
    /// <summary>An object that fills a larger fraction of the screen is a background.</summary>
    const float MaxCanvasObjectFraction = 0.3f, MaxArenaObjectFraction = 0.1f;

    /// <summary>Pictures usually have a transparent margin of this fraction of their size.</summary>
    const float PictureMarginFraction = 0.1f;

    /// <summary>
    /// Each part of an arrow gets its own rectangle, because a single one around a diagonal arrow would be too large.
    /// </summary>
    const int ArrowPartCount = 8;

    /// <summary>
    /// The bubble has to sit inside a PNL_FTUEOverlays, whose own contents are left out of the
    /// canvas areas.
    /// </summary>
    public static List<Rect> FindContentAreas(UIOverlay bubble)
    {
        var world = bubble.World;
        var tutorialPanel = bubble.Object.GetInParents<PNL_FTUEOverlays>()!.Object;
        var canvasAreas = world.FindAll<Graphic>()
            .Where(static graphic => graphic is TextMesh { Text.Length: > 0 } or RawImage)
            .Select(static graphic =>
                (graphic.Object, Area: graphic is TextMesh text ? GetTextArea(text) : GetPictureArea(graphic)))
            .Concat(world.FindAll<Selectable>().Where(static control => control.IsInteractable)
                .Select(static control => (control.Object, Area: GetScreenArea(RectTransform.Of(control.Object)))))
            .Where(item => IsVisibleAndNotPartOf(item.Object, tutorialPanel)).Select(static item => item.Area);
        // Without a live environment camera nothing in the arena can be projected, so this list is
        // empty and just the canvas areas are returned.
        IEnumerable<Rect> arenaAreas =
            world.Find<EnvironmentManager>()?.environmentCamera.NullIfDestroyed() is not { } camera ? [] :
        [
            .. world.FindAll<BoxCollider>().Select(box => BoundsOf([.. GetTopFaceOnScreen(box, camera)])),
            .. world.FindAll<WSArrowOverlay>().SelectMany(arrow => GetArrowAreas(arrow, camera)),
        ];
        return
        [
            .. WithoutBackgrounds(MaxCanvasObjectFraction, canvasAreas),
            .. WithoutBackgrounds(MaxArenaObjectFraction, arenaAreas),
        ];

        IEnumerable<Rect> WithoutBackgrounds(float maxScreenFraction, IEnumerable<Rect> areas)
        {
            var screen = new Rect(Vector2.Zero, world.Screen.Size);
            // Areas are clipped before they are measured, so a large object counts by its visible
            // part. On a 1920 × 1080 screen the canvas limit is 622,080 pixels: 1920 × 300 stays
            // (576,000) and 1920 × 400 goes (768,000).
            return areas.Select(area => area.Intersect(screen))
                .Where(area => CountPixels(area) > 0 && CountPixels(area) < maxScreenFraction * CountPixels(screen));
        }

        static Rect GetPictureArea(Graphic graphic)
        {
            var area = GetScreenArea(graphic.RectTransform);
            // A picture of 200 × 100 pixels loses 20 on the left and right and 10 at the top and
            // bottom, which leaves 160 × 80.
            var margin = area.Size * PictureMarginFraction;
            return new(area.Min + margin, area.Max - margin);
        }
    }

    /// <summary>
    /// Finds the areas of the objects that other overlays point at, and of the paw-shaped pointers
    /// (<see cref="SSArrowOverlay"/>) that demonstrate actions.
    /// </summary>
    public static List<Rect> FindSubjectsOfOtherOverlays(UIOverlay bubble) =>
    [
        .. bubble.World.FindAll<UIOverlay>().Where(other => other != bubble && other.TargetMarker.IsAlive())
            .Select(static other => other.TargetMarker!.GetObjectArea()),
        .. bubble.World.FindAll<SSArrowOverlay>().Select(static pointer => GetScreenArea(pointer.arrowSprite)),
    ];

    public static float CountPixels(Rect area) => area.Width * area.Height;

    public static Rect GetScreenArea(RectTransform area) => ToScreenArea(area, area.Rect);

    public static IEnumerable<Vector2> GetTopFaceOnScreen(BoxCollider box, Camera camera)
    {
        var halfSize = box.Size / 2;
        // Combines both signs of x and z with the upper y, which gives the four corners of the
        // box's top; the depth on screen is dropped.
        return from x in (float[])[-halfSize.X, halfSize.X]
               from z in (float[])[-halfSize.Z, halfSize.Z]
               let screenPoint = camera.WorldToScreen(box.Object.ToWorld(box.Center + new Vector3(x, halfSize.Y, z)))
               select new Vector2(screenPoint.X, screenPoint.Y);
    }

    public static Rect BoundsOf(ReadOnlySpan<Vector2> points)
    {
        // Needs at least one point, because an empty span throws here.
        var (min, max) = (points[0], points[0]);
        foreach (var point in points)
            (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        return new(min, max);
    }

    static Rect GetTextArea(TextMesh text)
    {
        var frame = text.RectTransform.Rect;
        var textSize = Vector2.Min(text.Layout.TextDimensions, frame.Size);
        var left = text.Alignment switch
        {
            TextAlignment.Left => frame.Min.X,
            TextAlignment.Right => frame.Max.X - textSize.X,
            _ => frame.Center.X - textSize.X / 2,
        };
        // The text is taken as vertically centred in its frame; Alignment affects just the
        // horizontal place.
        var bottom = frame.Center.Y - textSize.Y / 2;
        return ToScreenArea(text.RectTransform, new Rect(left, bottom, textSize.X, textSize.Y));
    }

    /// <summary>
    /// Converts all four corners, since in a rotated rectangle Min and Max alone may not be the
    /// extremes on screen.
    /// </summary>
    static Rect ToScreenArea(RectTransform transform, Rect localArea) =>
        BoundsOf([transform.LocalToScreen(localArea.Min), transform.LocalToScreen(localArea.Max),
            transform.LocalToScreen(new(localArea.Min.X, localArea.Max.Y)),
            transform.LocalToScreen(new(localArea.Max.X, localArea.Min.Y))]);

    static IEnumerable<Rect> GetArrowAreas(WSArrowOverlay arrow, Camera camera)
    {
        var (from, to) = (camera.WorldToScreen(arrow.DrawnEnds.Start), camera.WorldToScreen(arrow.DrawnEnds.End));
        var step = new Vector2(to.X - from.X, to.Y - from.Y) / ArrowPartCount;
        for (var i = 0; i < ArrowPartCount; i++)
        {
            var partStart = new Vector2(from.X, from.Y) + step * i;
            var partEnd = partStart + step;
            var margin = new Vector2(arrow.World.Screen.Size.Y * 0.03f);
            // The arrow may run left or down, so the smaller and larger coordinates are sorted out
            // before the margin is added. On a screen 1080 pixels high the margin is 32.4 pixels.
            yield return new(Vector2.Min(partStart, partEnd) - margin, Vector2.Max(partStart, partEnd) + margin);
        }
    }

    static bool IsVisibleAndNotPartOf(SceneObject item, SceneObject tutorialPanel)
    {
        // The root canvas must have no camera, or one without a render target; an object outside a
        // canvas fails the test too.
        var isDrawnToScreen = item.GetInParents<Canvas>() is { Root: { Camera: not { Target: not null } } };
        if (!isDrawnToScreen)
            return false;
        for (var ancestor = item; ancestor is not null; ancestor = ancestor.Parent)
            if (ancestor == tutorialPanel || ancestor.Get<CanvasGroup>() is { Enabled: true, Alpha: < 0.1f })
                return false;
        return true;
    }
}
