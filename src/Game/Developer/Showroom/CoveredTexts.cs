using Korvu.Engine.Text;

namespace Korvu.Game.Developer.Showroom;

/// <summary>Finds texts that are partly covered by a button.</summary>
static class CoveredTexts
{
    public static IEnumerable<(TextMesh Text, Selectable Cover)> Find(World world) =>
        from text in world.FindAll<TextMesh>()
        let covers = FindCovers(text)
        // A text that is completely behind another page is not a mistake.
        where covers.Contains(null) && covers.TrueForAll(static cover => cover is null or Selectable)
        from cover in covers.OfType<Selectable>().Distinct()
        select (text, cover);

    /// <summary>
    /// Returns what covers each visible letter: preferably a button, otherwise another component, or null.
    /// </summary>
    static List<Component?> FindCovers(TextMesh text)
    {
        var covers = new List<Component?>();
        foreach (var letter in text.Layout.Characters)
        {
            var middle = (letter.BottomLeft + letter.TopRight) / 2;
            var position = text.RectTransform.ToScreen(new(middle.X, middle.Y));
            if (letter.IsVisible && !IsClipped(text.Object, position))
                covers.Add(text.World.Pointer.Find(position) is { } hit && IsDrawnAbove(hit, text.Object)
                    ? (Component?)hit.GetInParents<Selectable>() ?? hit.Get<Graphic>()
                    : null);
        }
        return covers;
    }

    static bool IsClipped(SceneObject item, Vector2 position) => GetAncestors(item).Exists(parent =>
        parent.Get<ClipRect>() is { Enabled: true } && RectTransform.Of(parent) is var area
        && area.FromScreen(position) is { } point && !area.Rect.Contains(point));

    /// <summary>Whether the first object is drawn after the second one and does not contain it.</summary>
    static bool IsDrawnAbove(SceneObject first, SceneObject second)
    {
        var (above, below) = (GetAncestors(first), GetAncestors(second));
        var common = above.Zip(below).TakeWhile(static pair => pair.First == pair.Second).Count();
        return common > 0 && common < above.Count && common < below.Count
            && above[common].SiblingIndex > below[common].SiblingIndex;
    }

    /// <summary>All parents of an object, from the root down to the object itself.</summary>
    static List<SceneObject> GetAncestors(SceneObject item)
    {
        var ancestors = new List<SceneObject>();
        for (var next = item; next is not null; next = next.Parent)
            ancestors.Insert(0, next);
        return ancestors;
    }
}
