using Korvu.Game.Battle.Network;
using Korvu.Game.Developer.Showroom;

namespace Korvu.Game.Screens.MainMenu;

static class MatchmakingExhibits
{
    [Exhibit("Matchmaking_ChallengeIncoming")]
    static void IncomingChallenge(ExhibitRoom room) => OpenIncomingChallenge(room);

    /// <summary>Needs a running game, because only a player with a deck can accept a challenge.</summary>
    [Exhibit("challenge-accepted")]
    static void IncomingChallengeAccepted(RunningGame game) => Open<PNL_ChallengeIncoming>(game).UI_AcceptChallenge();

    [Exhibit("challenge-declined")]
    static void IncomingChallengeDeclined(ExhibitRoom room) => Open<PNL_ChallengeIncoming>(room).UI_DeclineChallenge();

    [Exhibit("challenge-cancelled")]
    static void IncomingChallengeCancelled(ExhibitRoom room) => OpenIncomingChallenge(room).OnOtherUserCancelled!();

    [Exhibit("Matchmaking_ChallengeOutgoing")]
    static void OutgoingChallenge(ExhibitRoom room) => OpenOutgoingChallenge(room);

    [Exhibit("challenge-refused")]
    static void OutgoingChallengeDeclined(ExhibitRoom room) => OpenOutgoingChallenge(room).OnInviteDeclined!();

    [Exhibit("search-found")]
    static void OpponentFound(ExhibitRoom room) => Open<PNL_MatchMaking>(room).DisplayMatchReadyToStart();

    [Exhibit("search-widened")]
    static void SearchWidened(ExhibitRoom room)
    {
        var searchPopup = Open<PNL_MatchMaking>(room);
        searchPopup.DisplayWaitingForPlayers();
        // The second call tells the player that the search has been widened.
        searchPopup.DisplayWaitingForPlayers();
    }

    static PrivateMatchmakingSession OpenOutgoingChallenge(ExhibitRoom room)
    {
        var session = PrivateMatchmakingSession.CreateNewPrivateMatch(
            new(), _roomParams: null!, _invitee: "Friend of dogs");
        room.Panels.GetPanel<PNL_ChallengeOutgoing>().InitialiseForSession(session);
        Open<PNL_ChallengeOutgoing>(room);
        return session;
    }

    static PrivateMatchmakingSession OpenIncomingChallenge(ExhibitRoom room)
    {
        var session =
            PrivateMatchmakingSession.JoinPrivateMatch(new MatchmakingRoom { creatorDisplayName = "Friend of dogs" });
        Open<PNL_ChallengeIncoming>(room).InitialiseForSession(session);
        return session;
    }

    static T Open<T>(OpenedExhibit exhibit) where T : UIPanel =>
        (T)exhibit.Panels.Show(exhibit.Panels.GetPanel<T>().PanelId);
}
