using Korvu.Engine.Text;

namespace Korvu.Game.Developer.Showroom;

/// <summary>Finds texts that are partly covered by a button.</summary>
static class CoveredTexts
{
    public static IEnumerable<(TextMesh Text, Selectable Cover)> Find(World world) =>
        from text in world.FindAll<TextMesh>()
        let covers = FindCoverOfEachLetter(text)
        // Texts behind another page do not count: all their letters are covered, or something other than a button
        // covers them.
        where covers.Contains(null) && covers.TrueForAll(static cover => cover is null or Selectable)
        from cover in covers.OfType<Selectable>().Distinct()
        select (text, cover);

    /// <summary>Returns null for a letter that nothing covers. Clipped letters are left out.</summary>
    static List<Component?> FindCoverOfEachLetter(TextMesh text)
    {
        var covers = new List<Component?>();
        foreach (var letter in text.Layout.Characters)
        {
            var letterCenter = (letter.BottomLeft + letter.TopRight) / 2;
            var position = text.RectTransform.LocalToScreen(new(letterCenter.X, letterCenter.Y));
            if (letter.HasGlyph && !IsClipped(text.Object, position))
                covers.Add(text.World.Pointer.Find(position) is { } hit && IsDrawnAbove(hit, text.Object)
                    ? (Component?)hit.GetInParents<Selectable>() ?? hit.Get<Graphic>()
                    : null);
        }
        return covers;
    }

    static bool IsClipped(SceneObject item, Vector2 position) => GetPathFromRoot(item).Exists(parent =>
        parent.Get<ClipRect>() is { Enabled: true } && RectTransform.Of(parent) is var area
        && area.ScreenToLocal(position) is { } point && !area.Rect.Contains(point));

    /// <summary>Returns false if one object is a parent of the other.</summary>
    static bool IsDrawnAbove(SceneObject item, SceneObject other)
    {
        var (path, otherPath) = (GetPathFromRoot(item), GetPathFromRoot(other));
        var sharedLength = path.Zip(otherPath).TakeWhile(static pair => pair.First == pair.Second).Count();
        return sharedLength > 0 && sharedLength < path.Count && sharedLength < otherPath.Count
            && path[sharedLength].SiblingIndex > otherPath[sharedLength].SiblingIndex;
    }

    static List<SceneObject> GetPathFromRoot(SceneObject item)
    {
        var path = new List<SceneObject>();
        for (var current = item; current is not null; current = current.Parent)
            path.Insert(0, current);
        return path;
    }
}
