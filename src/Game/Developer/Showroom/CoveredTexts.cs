using Korvu.Engine.Text;

namespace Korvu.Game.Developer.Showroom;

/// <summary>Finds texts of which a button hides a part.</summary>
static class CoveredTexts
{
    public static IEnumerable<(TextMesh Text, Selectable Cover)> Find(World world) =>
        from text in world.FindAll<TextMesh>()
        let covers = CoversOf(text)
        // What lies below a page altogether is not meant to be read.
        where covers.Contains(null) && covers.TrueForAll(static cover => cover is null or Selectable)
        from cover in covers.OfType<Selectable>().Distinct()
        select (text, cover);

    /// <summary>For each letter that shows, the button that lies over it, or whatever else does, or nothing.</summary>
    static List<Component?> CoversOf(TextMesh text)
    {
        var covers = new List<Component?>();
        foreach (var letter in text.Layout.Characters)
        {
            var middle = (letter.BottomLeft + letter.TopRight) / 2;
            var place = text.RectTransform.ToScreen(new(middle.X, middle.Y));
            if (letter.IsVisible && !IsClipped(text.Object, place))
                covers.Add(text.World.Pointer.Find(place) is { } hit && IsOver(hit, text.Object)
                    ? (Component?)hit.GetInParents<Selectable>() ?? hit.Get<Graphic>()
                    : null);
        }
        return covers;
    }

    static bool IsClipped(SceneObject at, Vector2 place) => Line(at).Exists(parent =>
        parent.Get<ClipRect>() is { Enabled: true } && RectTransform.Of(parent) is var area
        && area.FromScreen(place) is { } point && !area.Rect.Contains(point));

    /// <summary>Whether it is drawn later, and not around the other one.</summary>
    static bool IsOver(SceneObject one, SceneObject other)
    {
        var (above, below) = (Line(one), Line(other));
        var common = above.Zip(below).TakeWhile(static pair => pair.First == pair.Second).Count();
        return common > 0 && common < above.Count && common < below.Count
            && above[common].SiblingIndex > below[common].SiblingIndex;
    }

    /// <summary>An object behind all its parents.</summary>
    static List<SceneObject> Line(SceneObject at)
    {
        var line = new List<SceneObject>();
        for (var next = at; next is not null; next = next.Parent)
            line.Insert(0, next);
        return line;
    }
}
