using Korvu.Records;

namespace Varnkit;

/// <summary>A zone for cards in a match, such as the hand.</summary>
public class GameZoneType
{
    public int currentId;
    public string name = "";
    public GameEnums.GameZonesEnum gameZoneType;
    public ZoneOwner owner;
    public ZoneType type;
    public ZoneOwnerVisibility ownerVisibility;
    public ZoneOpponentVisibility opponentVisibility;
    public bool hasMaxSize;
    public int maxSize;
}
