/*
 * Collects the heroes and cards found as targets, in separate lists.
 */
namespace Korvu;

public class AvailableTargets
{
    public List<PlayerInfo> availablePlayers = [];
    public List<RuntimeCard> availableCards = [];
}
