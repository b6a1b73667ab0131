using Korvu.Game.Battle.Network;
using Korvu.Game.Developer.Showroom;

namespace Korvu.Game.Screens.MainMenu;

static class MatchmakingExhibits
{
    [Exhibit("Matchmaking_ChallengeIncoming")]
    static void IncomingChallenge(ShowroomWithoutServer exhibit) => OpenIncomingChallenge(exhibit);

    /// <summary>Needs a running game, because only a player with a deck can accept a challenge.</summary>
    [Exhibit("incoming-challenge-accepted")]
    static void IncomingChallengeAccepted(RunningGame game) => Open<PNL_ChallengeIncoming>(game).UI_AcceptChallenge();

    [Exhibit("incoming-challenge-declined")]
    static void IncomingChallengeDeclined(ShowroomWithoutServer exhibit) =>
        Open<PNL_ChallengeIncoming>(exhibit).UI_DeclineChallenge();

    [Exhibit("incoming-challenge-cancelled")]
    static void IncomingChallengeCancelled(ShowroomWithoutServer exhibit) =>
        OpenIncomingChallenge(exhibit).OnOtherUserCancelled!();

    [Exhibit("Matchmaking_ChallengeOutgoing")]
    static void OutgoingChallenge(ShowroomWithoutServer exhibit) => OpenOutgoingChallenge(exhibit);

    [Exhibit("outgoing-challenge-declined")]
    static void OutgoingChallengeDeclined(ShowroomWithoutServer exhibit) =>
        OpenOutgoingChallenge(exhibit).OnInviteDeclined!();

    [Exhibit("search-found")]
    static void OpponentFound(ShowroomWithoutServer exhibit) =>
        Open<PNL_MatchMaking>(exhibit).DisplayMatchReadyToStart();

    [Exhibit("search-widened")]
    static void SearchWidened(ShowroomWithoutServer exhibit)
    {
        var searchPopup = Open<PNL_MatchMaking>(exhibit);
        searchPopup.DisplayWaitingForPlayers();
        // The second call tells the player that the search has been widened.
        searchPopup.DisplayWaitingForPlayers();
    }

    static PrivateMatchmakingSession OpenOutgoingChallenge(ShowroomWithoutServer exhibit)
    {
        var session = PrivateMatchmakingSession.CreateNewPrivateMatch(
            new(), _roomParams: null!, _invitee: "Friend of dogs");
        exhibit.Panels.GetPanel<PNL_ChallengeOutgoing>().InitialiseForSession(session);
        Open<PNL_ChallengeOutgoing>(exhibit);
        return session;
    }

    static PrivateMatchmakingSession OpenIncomingChallenge(ShowroomWithoutServer exhibit)
    {
        var session =
            PrivateMatchmakingSession.JoinPrivateMatch(new MatchmakingRoom { creatorDisplayName = "Friend of dogs" });
        Open<PNL_ChallengeIncoming>(exhibit).InitialiseForSession(session);
        return session;
    }

    static T Open<T>(OpenedExhibit exhibit) where T : UIPanel =>
        (T)exhibit.Panels.Show(exhibit.Panels.GetPanel<T>().PanelId);
}
