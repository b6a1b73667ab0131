using Korvu.Game.Battle.Network;

namespace Korvu.Game.Battle.Match;

/// <summary>
/// What the flow of a match shows beside the battle. A service of the front end answers; where there is none, a match
/// runs all the same and everybody is content.
/// </summary>
public interface IMatchPanels : IService
{
    /// <summary>The tutorial's machine is the active one.</summary>
    bool IsTutorialActive => false;

    bool IsMainMenuShown => true;

    /// <summary>Says that the opponent has gone; one that is locked stays until the match is over.</summary>
    void ShowOpponentForfeited(bool isLocked) { }

    /// <summary>Says that the opponent has gone because his line was broken for too long.</summary>
    void ShowOpponentLost() { }

    bool IsOpponentForfeitedShown => false;

    void CloseOpponentForfeited() { }

    void ShowNoOpponent() { }

    /// <summary>Says for as long as it is so whose line the match waits for.</summary>
    void UpdateConnectionNotice(BrokenLine line) { }

    /// <summary>Says, and keeps saying, that the match is over with the local player's connection.</summary>
    void ShowDisconnected() { }

    /// <summary>Tells the player, perhaps later, whether that match counts as a defeat or not at all.</summary>
    void ShowDisconnectedNotice(bool isLost) { }

    /// <summary>Unlocks and shows the way through the menus.</summary>
    void ShowNavBar() { }

    /// <summary>Leads from the end of a match to its results.</summary>
    void ShowResults() { }

    /// <summary>Binds the waiting popup to a search, and shows it for a new one.</summary>
    void ShowSearch(IMatchmakingSession session, bool isNew) { }

    void CloseSearch() { }

    /// <summary>Offers a match against the computer. The answer is whether the player takes it.</summary>
    void OfferAiMatch(bool isRanked, Action<bool> answered) { }

    void ShowMainMenu() { }

    void BindOutgoingChallenge(PrivateMatchmakingSession session) { }

    void ShowOutgoingChallenge() { }

    void BindIncomingChallenge(PrivateMatchmakingSession session) { }

    void ShowIncomingChallenge() { }

    void UnloadAllRenders() { }
}
