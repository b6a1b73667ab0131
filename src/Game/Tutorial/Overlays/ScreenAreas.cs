using Korvu.Engine.Colliders;
using Korvu.Engine.Text;
using Korvu.Environment;
using Korvu.Game.Tutorial.Anchors;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>
/// Finds the areas of the screen that a speech bubble should not hide, such as texts, buttons and cards. All areas are
/// in pixels.
/// </summary>
static class ScreenAreas
{
    /// <summary>
    /// Objects that fill a larger fraction of the screen are backgrounds. The limit is lower in the arena, because
    /// both halves of its table have colliders too.
    /// </summary>
    const float MaxCanvasFraction = 0.3f, MaxArenaFraction = 0.1f;

    /// <summary>The empty margin on each side of a picture, as a fraction of its size.</summary>
    const float PictureMargin = 0.1f;

    /// <summary>A diagonal arrow consists of several small areas. One area would be much too large.</summary>
    const int ArrowPartCount = 8;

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
            .Where(item => IsVisibleOutside(item.Object, tutorialPanel)).Select(static item => item.Area);
        IEnumerable<Rect> arenaAreas =
            world.Find<EnvironmentManager>()?.environmentCamera.NullIfDestroyed() is not { } camera ? [] :
        [
            .. world.FindAll<BoxCollider>().Select(box => BoundsOf([.. GetTopCorners(box, camera)])),
            .. world.FindAll<WSArrowOverlay>().SelectMany(arrow => GetArrowAreas(arrow, camera)),
        ];
        return
        [
            .. WithoutBackgrounds(MaxCanvasFraction, canvasAreas),
            .. WithoutBackgrounds(MaxArenaFraction, arenaAreas),
        ];

        IEnumerable<Rect> WithoutBackgrounds(float maxFraction, IEnumerable<Rect> areas)
        {
            var screen = new Rect(Vector2.Zero, world.Screen.Size);
            return areas.Select(area => area.Intersect(screen))
                .Where(area => CountPixels(area) > 0 && CountPixels(area) < maxFraction * CountPixels(screen));
        }

        static Rect GetPictureArea(Graphic graphic)
        {
            var area = GetScreenArea(graphic.RectTransform);
            return new(area.Min + area.Size * PictureMargin, area.Max - area.Size * PictureMargin);
        }
    }

    /// <summary>Finds the areas of the other objects that the tutorial points at, and of the paws on them.</summary>
    public static List<Rect> FindOtherSubjectAreas(UIOverlay bubble) =>
    [
        .. bubble.World.FindAll<UIOverlay>().Where(other => other != bubble && other.FollowedMarker.IsAlive())
            .Select(static other => other.FollowedMarker!.GetObjectAreaSS()),
        .. bubble.World.FindAll<SSArrowOverlay>().Select(static paw => GetScreenArea(paw.arrowSprite)),
    ];

    public static float CountPixels(Rect area) => area.Width * area.Height;

    public static Rect GetScreenArea(RectTransform area) => ToScreenArea(area, area.Rect);

    public static IEnumerable<Vector2> GetTopCorners(BoxCollider box, Camera camera)
    {
        var halfSize = box.Size / 2;
        return from x in (float[])[-halfSize.X, halfSize.X]
               from z in (float[])[-halfSize.Z, halfSize.Z]
               let screenPoint = camera.WorldToScreen(box.Object.ToWorld(box.Center + new Vector3(x, halfSize.Y, z)))
               select new Vector2(screenPoint.X, screenPoint.Y);
    }

    public static Rect BoundsOf(ReadOnlySpan<Vector2> points)
    {
        var (min, max) = (points[0], points[0]);
        foreach (var point in points)
            (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        return new(min, max);
    }

    static Rect GetTextArea(TextMesh text)
    {
        var textArea = text.RectTransform.Rect;
        var size = Vector2.Min(text.Layout.TextDimensions, textArea.Size);
        var left = text.Alignment switch
        {
            TextAlignment.Left => textArea.Min.X,
            TextAlignment.Right => textArea.Max.X - size.X,
            _ => textArea.Center.X - size.X / 2,
        };
        return ToScreenArea(text.RectTransform, new Rect(left, textArea.Center.Y - size.Y / 2, size.X, size.Y));
    }

    static Rect ToScreenArea(RectTransform area, Rect part) =>
        BoundsOf([area.LocalToScreen(part.Min), area.LocalToScreen(part.Max),
            area.LocalToScreen(new(part.Min.X, part.Max.Y)),
            area.LocalToScreen(new(part.Max.X, part.Min.Y))]);

    static IEnumerable<Rect> GetArrowAreas(WSArrowOverlay arrow, Camera camera)
    {
        var (from, to) = (camera.WorldToScreen(arrow.Path.Start), camera.WorldToScreen(arrow.Path.End));
        var part = new Vector2(to.X - from.X, to.Y - from.Y) / ArrowPartCount;
        for (var i = 0; i < ArrowPartCount; i++)
        {
            var start = new Vector2(from.X, from.Y) + part * i;
            // The paw on the arrow is wider than the arrow itself.
            var margin = new Vector2(arrow.World.Screen.Size.Y * 0.03f);
            yield return new(Vector2.Min(start, start + part) - margin, Vector2.Max(start, start + part) + margin);
        }
    }

    static bool IsVisibleOutside(SceneObject item, SceneObject tutorialPanel)
    {
        if (item.GetInParents<Canvas>() is not { Root: { Camera: not { Target: not null } } })
            return false;
        for (var ancestor = item; ancestor is not null; ancestor = ancestor.Parent)
            if (ancestor == tutorialPanel || ancestor.Get<CanvasGroup>() is { Enabled: true, Alpha: < 0.1f })
                return false;
        return true;
    }
}
