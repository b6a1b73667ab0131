using Korvu.Game.Battle.Network;

namespace Korvu.Game.Battle.Match;

/// <summary>The panels around the battle that the flow of a match needs. A match also runs without them.</summary>
public interface IMatchPanels : IService
{
    bool IsTutorialActive => false;

    bool IsMainMenuShown => true;

    /// <summary>Shows that the opponent has left. A locked message stays visible until the match is over.</summary>
    void ShowOpponentForfeited(bool isLocked) { }

    /// <summary>Shows that the opponent has left because of a lost connection.</summary>
    void ShowOpponentConnectionLost() { }

    bool IsOpponentForfeitedShown => false;

    void CloseOpponentForfeited() { }

    void ShowNoOpponent() { }

    /// <summary>Shows why the match cannot continue, or removes this message.</summary>
    void UpdateConnectionNotice(ConnectionProblem problem) { }

    /// <summary>Shows that the match is over because the local player's connection was lost.</summary>
    void ShowDisconnected() { }

    /// <summary>
    /// Tells the player whether the interrupted match counts as a defeat. If not, it does not count at all.
    /// </summary>
    void ShowDisconnectedNotice(bool isLost) { }

    /// <summary>Unlocks and shows the navigation bar.</summary>
    void ShowNavBar() { }

    /// <summary>Closes the battle and shows the results.</summary>
    void ShowResults() { }

    /// <summary>Connects the matchmaking popup with a search. A new search also opens the popup.</summary>
    void ShowSearch(IMatchmakingSession session, bool isNew) { }

    void CloseSearch() { }

    /// <summary>Offers a match against the computer. The callback receives whether the player accepts.</summary>
    void OfferAiMatch(bool isRanked, Action<bool> onAnswer) { }

    void ShowMainMenu() { }

    void BindOutgoingChallenge(PrivateMatchmakingSession session) { }

    void ShowOutgoingChallenge() { }

    void BindIncomingChallenge(PrivateMatchmakingSession session) { }

    void ShowIncomingChallenge() { }

    void UnloadAllRenders() { }
}
