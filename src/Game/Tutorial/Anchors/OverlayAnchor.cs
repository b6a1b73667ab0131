/*
 * Wraps a value from one of four anchor enums, together with a type that says which of them
 * counts. The conversions and From methods fill the chosen field and leave the others at their
 * defaults. Tag, number, equality, hash and order all go through SelectedAnchor, so the unselected
 * fields have no influence when the struct serves as a dictionary key.
 */
namespace Korvu.Game.Tutorial.Anchors;

/// <summary>A place on the screen that the tutorial can point to.</summary>
public readonly struct OverlayAnchor(
    AnchorType anchorType, MatchAnchors matchAnchors, CardAnchors cardAnchors, KorvCreationAnchors korvCreationAnchors,
    MainMenuAnchors mainMenuAnchors)
    : IEquatable<OverlayAnchor>, IComparable<OverlayAnchor>
{
    public readonly AnchorType anchorType = anchorType;
    public readonly MatchAnchors matchAnchors = matchAnchors;
    public readonly CardAnchors cardAnchors = cardAnchors;
    public readonly KorvCreationAnchors korvCreationAnchors = korvCreationAnchors;
    public readonly MainMenuAnchors mainMenuAnchors = mainMenuAnchors;

    public string anchorTag => SelectedAnchor.ToString();

    public int anchorID => Convert.ToInt32(SelectedAnchor);

    /// <summary>
    /// MatchUI has no case of its own: it and any unlisted type fall back to matchAnchors.
    /// </summary>
    Enum SelectedAnchor => anchorType switch
    {
        AnchorType.Card => cardAnchors,
        AnchorType.KorvCreation => korvCreationAnchors,
        AnchorType.MainMenu => mainMenuAnchors,
        _ => matchAnchors,
    };

    public static implicit operator OverlayAnchor(MatchAnchors anchor) => FromMatchAnchor(anchor);

    public static implicit operator OverlayAnchor(CardAnchors anchor) => FromCardAnchor(anchor);

    public static implicit operator OverlayAnchor(KorvCreationAnchors anchor) => FromKorvCreationAnchor(anchor);

    public static implicit operator OverlayAnchor(MainMenuAnchors anchor) => FromMainMenuAnchor(anchor);

    public static OverlayAnchor FromMatchAnchor(MatchAnchors anchor) =>
        new(AnchorType.MatchUI, anchor, default, default, default);

    public static OverlayAnchor FromCardAnchor(CardAnchors anchor) =>
        new(AnchorType.Card, default, anchor, default, default);

    public static OverlayAnchor FromKorvCreationAnchor(KorvCreationAnchors anchor) =>
        new(AnchorType.KorvCreation, default, default, anchor, default);

    public static OverlayAnchor FromMainMenuAnchor(MainMenuAnchors anchor) =>
        new(AnchorType.MainMenu, default, default, default, anchor);

    /// <summary>
    /// The type must match too, because members of different enums can share a number.
    /// </summary>
    public bool Equals(OverlayAnchor other) => anchorType == other.anchorType && anchorID == other.anchorID;

    public override bool Equals(object? obj) => obj is OverlayAnchor other && Equals(other);

    /// <summary>
    /// Number 7 in a type of value 2 gives 207. Numbers from 100 upwards can collide with the next
    /// type, which costs a comparison but does not make the anchors equal.
    /// </summary>
    public override int GetHashCode() => anchorID + (int)anchorType * 100;

    /// <summary>
    /// Sorts by type first and by number within a type, which agrees with Equals.
    /// </summary>
    public int CompareTo(OverlayAnchor other) => (anchorType, anchorID).CompareTo((other.anchorType, other.anchorID));

    public override string ToString() => $"{anchorType}, {anchorTag}";
}
