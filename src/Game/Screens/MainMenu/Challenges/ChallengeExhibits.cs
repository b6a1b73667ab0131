using Korvu.Game.Battle.Network;
using Korvu.Game.Developer.Showroom;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>
/// Shows the popups for challenges between friends and for the search for an opponent, with commands such as
/// <c>show search-found</c>.
/// </summary>
static class ChallengeExhibits
{
    [Exhibit("Matchmaking_ChallengeIncoming")]
    static void ChallengeReceived(ExhibitRoom room) => OpenIncomingChallenge(room);

    /// <summary>Needs a running game, because only a player with a deck can accept a challenge.</summary>
    [Exhibit("challenge-accepted")]
    static void PlayerAccepts(RunningGame game) => Open<PNL_ChallengeIncoming>(game).UI_AcceptChallenge();

    [Exhibit("challenge-declined")]
    static void PlayerDeclines(ExhibitRoom room) => Open<PNL_ChallengeIncoming>(room).UI_DeclineChallenge();

    [Exhibit("challenge-cancelled")]
    static void FriendCancels(ExhibitRoom room) => OpenIncomingChallenge(room).OnOtherUserCancelled!();

    [Exhibit("Matchmaking_ChallengeOutgoing")]
    static void ChallengeSent(ExhibitRoom room) => OpenOutgoingChallenge(room);

    [Exhibit("challenge-refused")]
    static void FriendDeclines(ExhibitRoom room) => OpenOutgoingChallenge(room).OnInviteDeclined!();

    [Exhibit("search-found")]
    static void OpponentFound(ExhibitRoom room) => Open<PNL_MatchMaking>(room).DisplayMatchReadyToStart();

    [Exhibit("search-widened")]
    static void SearchWidened(ExhibitRoom room)
    {
        var search = Open<PNL_MatchMaking>(room);
        search.DisplayWaitingForPlayers();
        // The second call shows that the search has been widened.
        search.DisplayWaitingForPlayers();
    }

    static PrivateMatchmakingSession OpenOutgoingChallenge(ExhibitRoom room)
    {
        var session = PrivateMatchmakingSession.CreateNewPrivateMatch(new(), null!, "Friend of dogs");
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
