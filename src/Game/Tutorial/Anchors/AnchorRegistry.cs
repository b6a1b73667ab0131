namespace Korvu.Game.Tutorial.Anchors;

/// <summary>Finds the markers of the places to which the tutorial can point.</summary>
public static class AnchorRegistry
{
    static readonly Dictionary<OverlayAnchor, AnchorMarker> anchors = [];
    static readonly Dictionary<(OverlayAnchor, string), AnchorMarker> cardAnchors = [];

    /// <summary>If the same card is visible twice, the marker on the newer copy replaces the older one.</summary>
    public static void RegisterAnchor(OverlayAnchor _anchor, AnchorMarker _marker, string _instanceID)
    {
        if (IsCardAnchor(_anchor, _instanceID, "adding"))
            cardAnchors[(_anchor, _instanceID)] = _marker;
        else
            anchors.Add(_anchor, _marker);
    }

    public static void DeregisterAnchor(OverlayAnchor _anchor, AnchorMarker _marker, string _instanceID)
    {
        if (IsCardAnchor(_anchor, _instanceID, "removing"))
        {
            if (!cardAnchors.Remove((_anchor, _instanceID)))
                throw new ArgumentException($"Cannot find registered AnchorMarker for {_anchor}, {_instanceID}");
        }
        else if (!anchors.Remove(_anchor))
            throw new ArgumentException($"Cannot find registered AnchorMarker for {_anchor}");
    }

    public static bool TryGetAnchorMarker(OverlayAnchor _anchor, [NotNullWhen(true)] out AnchorMarker? _marker,
        string _instanceID = "") =>
        IsCardAnchor(_anchor, _instanceID, "getting")
            ? cardAnchors.TryGetValue((_anchor, _instanceID), out _marker)
            : anchors.TryGetValue(_anchor, out _marker);

    static bool IsCardAnchor(OverlayAnchor anchor, string instanceID, string operationName)
    {
        if (anchor.anchorType != AnchorType.Card)
            return false;
        return !string.IsNullOrEmpty(instanceID) ? true
            : throw new InvalidOperationException(
                $"Error {operationName} anchor {anchor}. A card anchor MUST have an instance ID.");
    }
}
