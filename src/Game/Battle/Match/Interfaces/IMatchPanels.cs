using Korvu.Game.Battle.Network;

namespace Korvu.Game.Battle.Match;

/// <summary>Opens and closes the popups and menus that a match needs.</summary>
public interface IMatchPanels : IService
{
    bool IsPlayerInTutorial => false;

    bool IsMainMenuShown => true;

    /// <summary>The player cannot close a locked popup.</summary>
    void ShowOpponentForfeited(bool isLocked) { }

    void ShowOpponentConnectionLost() { }

    bool IsInterruptionPopupShown => false;

    void CloseInterruptionPopup() { }

    void ShowOpponentDidNotJoin() { }

    void UpdateConnectionNotice(ConnectionProblem problem) { }

    void ShowOwnConnectionLost() { }

    /// <param name="countsAsDefeat">If false, the match does not count.</param>
    void ShowInterruptedMatchResult(bool countsAsDefeat) { }

    void ShowNavBar() { }

    void ShowResults() { }

    void ShowSearch(IMatchmakingSession session, bool isNewSearch) { }

    void CloseSearchPopup() { }

    void OfferAiMatch(bool isRanked, Action<bool> onAnswer) { }

    void ShowMainMenu() { }

    void InitialiseOutgoingChallengePopup(PrivateMatchmakingSession session) { }

    void ShowOutgoingChallengePopup() { }

    void InitialiseIncomingChallengePopup(PrivateMatchmakingSession session) { }

    void ShowIncomingChallengePopup() { }

    /// <summary>Unloads the images of all cards that are no longer visible.</summary>
    void UnloadAllRenders() { }
}
