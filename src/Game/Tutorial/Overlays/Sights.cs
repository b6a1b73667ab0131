/*
 * Tells a speaker which parts of the screen are taken. Find gathers rectangles from the canvases
 * and the arena, clips them to the screen and drops backgrounds; FindLit gives the subjects of
 * other overlays and the paws, unclipped. The Of overloads, Corners and Along turn rectangles,
 * texts, boxes and arrows into screen points or areas, and Around makes the upright rectangle that
 * holds a set of points. Nothing is cached, so results describe the moment of the call.
 */
using Korvu.Engine.Colliders;
using Korvu.Engine.Text;
using Korvu.Environment;
using Korvu.Game.Tutorial.Anchors;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>
/// Finds what the player may want to read, touch or look at, as areas of the screen in pixels, so that a speaker can
/// stand beside it.
/// </summary>
static class Sights
{
    /// <summary>
    /// Anything that takes a larger share of the screen is a background: on a canvas, and in the arena, where the
    /// boards have colliders too.
    /// </summary>
    const float LargestDrawing = 0.3f, LargestThing = 0.1f;

    /// <summary>The empty part on each side of a picture, as a share of its size.</summary>
    const float Air = 0.1f;

    /// <summary>The number of areas that stand for an arrow.</summary>
    const int ArrowParts = 8;

    public static List<Rect> Find(UIOverlay speaker)
    {
        var world = speaker.World;
        var lesson = speaker.Object.GetInParents<PNL_FTUEOverlays>()!.Object;
        var drawings = world.FindAll<Graphic>()
            .Where(static graphic => graphic is TextMesh { Text.Length: > 0 } or RawImage)
            .Select(static graphic => (graphic.Object, Area: graphic is TextMesh text ? Of(text) : Picture(graphic)))
            .Concat(world.FindAll<Selectable>().Where(static key => key.Interactable)
                .Select(static key => (key.Object, Area: Of(RectTransform.Of(key.Object)))))
            .Where(sight => IsSeen(sight.Object, lesson)).Select(static sight => sight.Area);
        // If the environment is missing or its camera is gone, boxes and arrows are skipped and
        // the drawings alone make up the result.
        IEnumerable<Rect> things = world.Find<EnvironmentManager>()?.environmentCamera.OrNull() is not { } eye ? [] :
        [
            .. world.FindAll<BoxCollider>().Select(box => Around([.. Corners(box, eye)])),
            .. world.FindAll<WSArrowOverlay>().SelectMany(arrow => Along(arrow, eye)),
        ];
        return [.. UpTo(LargestDrawing, drawings), .. UpTo(LargestThing, things)];

        IEnumerable<Rect> UpTo(float share, IEnumerable<Rect> areas)
        {
            var screen = new Rect(Vector2.Zero, world.Screen.Size);
            // The share is taken of the clipped area. A screen of 1000 × 800 has 800,000 pixels,
            // so a thing in the arena must stay under 80,000 and a drawing under 240,000; areas
            // without surface go as well.
            return areas.Select(area => area.Intersect(screen))
                .Where(area => Surface(area) > 0 && Surface(area) < share * Surface(screen));
        }

        static Rect Picture(Graphic graphic)
        {
            var area = Of(graphic.RectTransform);
            // Air comes off each side, so a picture keeps 80% of its width and height, or 64% of
            // its surface.
            return new(area.Min + area.Size * Air, area.Max - area.Size * Air);
        }
    }

    /// <summary>What the lesson points at beside this one.</summary>
    public static List<Rect> FindLit(UIOverlay speaker) =>
    [
        .. speaker.World.FindAll<UIOverlay>().Where(other => other != speaker && other.Followed.IsAlive())
            .Select(static other => other.Followed!.GetSubjectSS()),
        .. speaker.World.FindAll<SSArrowOverlay>().Select(static paw => Of(paw.arrowSprite)),
    ];

    public static float Surface(Rect area) => area.Width * area.Height;

    public static Rect Of(RectTransform area) => Of(area, area.Rect);

    public static IEnumerable<Vector2> Corners(BoxCollider box, Camera eye)
    {
        var half = box.Size / 2;
        return from x in (float[])[-half.X, half.X]
               from z in (float[])[-half.Z, half.Z]
               let seen = eye.WorldToScreen(box.Object.ToWorld(box.Center + new Vector3(x, half.Y, z)))
               select new Vector2(seen.X, seen.Y);
    }

    public static Rect Around(ReadOnlySpan<Vector2> points)
    {
        // The first point is the starting value, so the span must not be empty.
        var (min, max) = (points[0], points[0]);
        foreach (var point in points)
            (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        return new(min, max);
    }

    static Rect Of(TextMesh text)
    {
        var room = text.RectTransform.Rect;
        // Takes the smaller value in each direction: a text of 500 × 40 in a room of 300 × 100
        // counts as 300 × 40.
        var size = Vector2.Min(text.Layout.TextSize, room.Size);
        var left = text.Alignment switch
        {
            TextAlignment.Left => room.Min.X,
            TextAlignment.Right => room.Max.X - size.X,
            _ => room.Center.X - size.X / 2,
        };
        return Of(text.RectTransform, new Rect(left, room.Center.Y - size.Y / 2, size.X, size.Y));
    }

    /// <summary>
    /// The two mixed corners matter when the area is turned, as Min and Max may then miss the
    /// outermost points.
    /// </summary>
    static Rect Of(RectTransform area, Rect part) =>
        Around([area.ToScreen(part.Min), area.ToScreen(part.Max), area.ToScreen(new(part.Min.X, part.Max.Y)),
            area.ToScreen(new(part.Max.X, part.Min.Y))]);

    static IEnumerable<Rect> Along(WSArrowOverlay arrow, Camera eye)
    {
        var (from, to) = (eye.WorldToScreen(arrow.Way.Start), eye.WorldToScreen(arrow.Way.End));
        // For an arrow from (0, 0) to (800, 400) each part is (100, 50), so with i = 3 it runs
        // from (300, 150) to (400, 200).
        var part = new Vector2(to.X - from.X, to.Y - from.Y) / ArrowParts;
        for (var i = 0; i < ArrowParts; i++)
        {
            var start = new Vector2(from.X, from.Y) + part * i;
            // It is as broad as a paw.
            var breadth = new Vector2(arrow.World.Screen.Size.Y * 0.03f);
            yield return new(Vector2.Min(start, start + part) - breadth, Vector2.Max(start, start + part) + breadth);
        }
    }

    static bool IsSeen(SceneObject sight, SceneObject lesson)
    {
        if (sight.GetInParents<Canvas>() is not { Root: { Camera: not { Target: not null } } })
            return false;
        // Climbs from the sight itself to the root. Belonging to the lesson, or an enabled group
        // with an alpha below 0.1 at any level, rules the sight out.
        for (var at = sight; at is not null; at = at.Parent)
            if (at == lesson || at.Get<CanvasGroup>() is { Enabled: true, Alpha: < 0.1f })
                return false;
        return true;
    }
}
