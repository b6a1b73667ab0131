using Korvu.Game.Battle.Network;

namespace Korvu.Game.Battle.Match;

/// <summary>
/// Opens and closes the popups and menus that a match needs. Matches without menus use the default implementations.
/// </summary>
public interface IMatchPanels : IService
{
    bool IsTutorialActive => false;

    bool IsMainMenuShown => true;

    /// <summary>Shows that the opponent has left. The player cannot close a locked message.</summary>
    void ShowOpponentForfeited(bool isLocked) { }

    /// <summary>Shows that the opponent has left because of a lost connection.</summary>
    void ShowOpponentConnectionLost() { }

    bool IsInterruptionShown => false;

    void CloseInterruption() { }

    /// <summary>Shows that the match cannot begin because the opponent is not there.</summary>
    void ShowOpponentMissing() { }

    /// <summary>Shows why the match has to wait, or removes the message if there is no problem.</summary>
    void UpdateConnectionNotice(ConnectionProblem problem) { }

    /// <summary>Shows that the match is over because the local player's connection was lost.</summary>
    void ShowConnectionLost() { }

    /// <summary>
    /// Tells the player whether the interrupted match counts as a defeat. If not, it does not count at all.
    /// </summary>
    void ShowInterruptedMatchResult(bool isDefeat) { }

    /// <summary>Unlocks and shows the navigation bar.</summary>
    void ShowNavBar() { }

    /// <summary>Closes the battle and shows the results.</summary>
    void ShowResults() { }

    /// <summary>Shows the state of a search in the matchmaking popup. A new search also opens the popup.</summary>
    void ShowSearch(IMatchmakingSession session, bool isNew) { }

    void CloseSearch() { }

    /// <summary>Offers a match against the computer. The callback receives whether the player accepts.</summary>
    void OfferAiMatch(bool isRanked, Action<bool> onAnswer) { }

    void ShowMainMenu() { }

    /// <summary>Connects the popup for a sent challenge to its session, without opening it.</summary>
    void BindOutgoingChallenge(PrivateMatchmakingSession session) { }

    void ShowOutgoingChallenge() { }

    /// <summary>Connects the popup for a received challenge to its session, without opening it.</summary>
    void BindIncomingChallenge(PrivateMatchmakingSession session) { }

    void ShowIncomingChallenge() { }

    /// <summary>Frees the memory of painted cards that are no longer visible.</summary>
    void UnloadAllRenders() { }
}
