namespace Korvu;

/// <summary>The heroes and cards that an ability reaches.</summary>
public class AvailableTargets
{
    public List<PlayerInfo> availablePlayers = [];
    public List<RuntimeCard> availableCards = [];
}
