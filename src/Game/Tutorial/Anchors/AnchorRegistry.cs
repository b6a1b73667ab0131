namespace Korvu.Game.Tutorial.Anchors;

/// <summary>Finds the markers of the places to which the tutorial can point.</summary>
public static class AnchorRegistry
{
    static readonly Dictionary<OverlayAnchor, AnchorMarker> anchors = [];
    static readonly Dictionary<(OverlayAnchor, string), AnchorMarker> cardAnchors = [];

    /// <summary>If the same card is visible twice, the marker on the newer copy replaces the older one.</summary>
    public static void RegisterAnchor(OverlayAnchor _anchor, AnchorMarker _marker, string _instanceID)
    {
        if (_anchor.anchorType == AnchorType.Card)
            cardAnchors[CreateCardKey(_anchor, _instanceID, operationForError: "adding")] = _marker;
        else
            anchors.Add(_anchor, _marker);
    }

    /// <summary>Must not be called for a marker that a newer one has replaced.</summary>
    public static void DeregisterAnchor(OverlayAnchor _anchor, AnchorMarker _marker, string _instanceID)
    {
        if (_anchor.anchorType == AnchorType.Card)
        {
            if (!cardAnchors.Remove(CreateCardKey(_anchor, _instanceID, operationForError: "removing")))
                throw new ArgumentException($"Cannot find registered AnchorMarker for {_anchor}, {_instanceID}");
        }
        else if (!anchors.Remove(_anchor))
            throw new ArgumentException($"Cannot find registered AnchorMarker for {_anchor}");
    }

    public static bool TryGetAnchorMarker(OverlayAnchor _anchor, [NotNullWhen(true)] out AnchorMarker? _marker,
        string _instanceID = "") =>
        _anchor.anchorType == AnchorType.Card
            ? cardAnchors.TryGetValue(
                CreateCardKey(_anchor, _instanceID, operationForError: "getting"), out _marker)
            : anchors.TryGetValue(_anchor, out _marker);

    static (OverlayAnchor, string) CreateCardKey(OverlayAnchor anchor, string instanceID, string operationForError) =>
        !string.IsNullOrEmpty(instanceID) ? (anchor, instanceID)
            : throw new InvalidOperationException(
                $"Error {operationForError} anchor {anchor}. A card anchor MUST have an instance ID.");
}
