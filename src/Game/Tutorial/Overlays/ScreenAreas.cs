using Korvu.Engine.Colliders;
using Korvu.Engine.Text;
using Korvu.Environment;
using Korvu.Game.Tutorial.Anchors;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>
/// Finds the areas of the screen, in pixels, that contain something to read, touch or look at. Speech bubbles avoid
/// them.
/// </summary>
static class ScreenAreas
{
    /// <summary>
    /// Objects that fill a larger fraction of the screen are backgrounds. The limit is lower in the arena, because its
    /// boards have colliders too.
    /// </summary>
    const float MaxCanvasFraction = 0.3f, MaxArenaFraction = 0.1f;

    /// <summary>The empty margin on each side of a picture, as a share of its size.</summary>
    const float PictureMargin = 0.1f;

    /// <summary>An arrow is diagonal, so it consists of several areas.</summary>
    const int ArrowParts = 8;

    public static List<Rect> FindVisible(UIOverlay bubble)
    {
        var world = bubble.World;
        var tutorial = bubble.Object.GetInParents<PNL_FTUEOverlays>()!.Object;
        var onCanvas = world.FindAll<Graphic>()
            .Where(static graphic => graphic is TextMesh { Text.Length: > 0 } or RawImage)
            .Select(static graphic =>
                (graphic.Object, Area: graphic is TextMesh text ? Of(text) : GetPictureArea(graphic)))
            .Concat(world.FindAll<Selectable>().Where(static key => key.Interactable)
                .Select(static key => (key.Object, Area: Of(RectTransform.Of(key.Object)))))
            .Where(item => IsVisible(item.Object, tutorial)).Select(static item => item.Area);
        IEnumerable<Rect> inArena =
            world.Find<EnvironmentManager>()?.environmentCamera.OrNull() is not { } camera ? [] :
        [
            .. world.FindAll<BoxCollider>().Select(box => BoundsOf([.. Corners(box, camera)])),
            .. world.FindAll<WSArrowOverlay>().SelectMany(arrow => AreasOf(arrow, camera)),
        ];
        return [.. WithoutBackgrounds(MaxCanvasFraction, onCanvas), .. WithoutBackgrounds(MaxArenaFraction, inArena)];

        IEnumerable<Rect> WithoutBackgrounds(float share, IEnumerable<Rect> areas)
        {
            var screen = new Rect(Vector2.Zero, world.Screen.Size);
            return areas.Select(area => area.Intersect(screen))
                .Where(area => SizeOf(area) > 0 && SizeOf(area) < share * SizeOf(screen));
        }

        static Rect GetPictureArea(Graphic graphic)
        {
            var area = Of(graphic.RectTransform);
            return new(area.Min + area.Size * PictureMargin, area.Max - area.Size * PictureMargin);
        }
    }

    /// <summary>The areas of everything else that the tutorial points at.</summary>
    public static List<Rect> FindOtherSubjects(UIOverlay bubble) =>
    [
        .. bubble.World.FindAll<UIOverlay>().Where(other => other != bubble && other.FollowedMarker.IsAlive())
            .Select(static other => other.FollowedMarker!.GetSubjectSS()),
        .. bubble.World.FindAll<SSArrowOverlay>().Select(static paw => Of(paw.arrowSprite)),
    ];

    public static float SizeOf(Rect area) => area.Width * area.Height;

    public static Rect Of(RectTransform area) => Of(area, area.Rect);

    public static IEnumerable<Vector2> Corners(BoxCollider box, Camera camera)
    {
        var half = box.Size / 2;
        return from x in (float[])[-half.X, half.X]
               from z in (float[])[-half.Z, half.Z]
               let seen = camera.WorldToScreen(box.Object.ToWorld(box.Center + new Vector3(x, half.Y, z)))
               select new Vector2(seen.X, seen.Y);
    }

    public static Rect BoundsOf(ReadOnlySpan<Vector2> points)
    {
        var (min, max) = (points[0], points[0]);
        foreach (var point in points)
            (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        return new(min, max);
    }

    static Rect Of(TextMesh text)
    {
        var textArea = text.RectTransform.Rect;
        var size = Vector2.Min(text.Layout.TextSize, textArea.Size);
        var left = text.Alignment switch
        {
            TextAlignment.Left => textArea.Min.X,
            TextAlignment.Right => textArea.Max.X - size.X,
            _ => textArea.Center.X - size.X / 2,
        };
        return Of(text.RectTransform, new Rect(left, textArea.Center.Y - size.Y / 2, size.X, size.Y));
    }

    static Rect Of(RectTransform area, Rect part) =>
        BoundsOf([area.ToScreen(part.Min), area.ToScreen(part.Max), area.ToScreen(new(part.Min.X, part.Max.Y)),
            area.ToScreen(new(part.Max.X, part.Min.Y))]);

    static IEnumerable<Rect> AreasOf(WSArrowOverlay arrow, Camera camera)
    {
        var (from, to) = (camera.WorldToScreen(arrow.Path.Start), camera.WorldToScreen(arrow.Path.End));
        var part = new Vector2(to.X - from.X, to.Y - from.Y) / ArrowParts;
        for (var i = 0; i < ArrowParts; i++)
        {
            var start = new Vector2(from.X, from.Y) + part * i;
            // The paw on the arrow is wider than the arrow itself.
            var breadth = new Vector2(arrow.World.Screen.Size.Y * 0.03f);
            yield return new(Vector2.Min(start, start + part) - breadth, Vector2.Max(start, start + part) + breadth);
        }
    }

    static bool IsVisible(SceneObject item, SceneObject tutorial)
    {
        if (item.GetInParents<Canvas>() is not { Root: { Camera: not { Target: not null } } })
            return false;
        for (var at = item; at is not null; at = at.Parent)
            if (at == tutorial || at.Get<CanvasGroup>() is { Enabled: true, Alpha: < 0.1f })
                return false;
        return true;
    }
}
