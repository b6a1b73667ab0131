namespace Korvu;

/// <summary>The players and cards that an ability can affect.</summary>
public class AvailableTargets
{
    public List<PlayerInfo> availablePlayers = [];
    public List<RuntimeCard> availableCards = [];
}
