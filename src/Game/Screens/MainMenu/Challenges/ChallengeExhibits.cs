using Korvu.Game.Battle.Network;
using Korvu.Game.Developer.Showroom;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>Challenges as both players see them, in all their states.</summary>
static class ChallengeExhibits
{
    [Exhibit("Matchmaking_ChallengeIncoming")]
    static void Incoming(ExhibitRoom room) => Receive(room);

    /// <summary>Needs a running game, because only a player with a deck can accept a challenge.</summary>
    [Exhibit("challenge-accepted")]
    static void Accepted(RunningGame game) => Open<PNL_ChallengeIncoming>(game).UI_AcceptChallenge();

    [Exhibit("challenge-declined")]
    static void Declined(ExhibitRoom room) => Open<PNL_ChallengeIncoming>(room).UI_DeclineChallenge();

    [Exhibit("challenge-cancelled")]
    static void Cancelled(ExhibitRoom room) => Receive(room).OnOtherUserCancelled!();

    [Exhibit("Matchmaking_ChallengeOutgoing")]
    static void Sent(ExhibitRoom room) => Send(room);

    [Exhibit("challenge-refused")]
    static void Refused(ExhibitRoom room) => Send(room).OnInviteDeclined!();

    [Exhibit("search-found")]
    static void Found(ExhibitRoom room) => Open<PNL_MatchMaking>(room).DisplayMatchReadyToStart();

    [Exhibit("search-widened")]
    static void Widened(ExhibitRoom room)
    {
        var search = Open<PNL_MatchMaking>(room);
        search.DisplayWaitingForPlayers();
        search.DisplayWaitingForPlayers();
    }

    static PrivateMatchmakingSession Send(ExhibitRoom room)
    {
        var session = PrivateMatchmakingSession.CreateNewPrivateMatch(new(), null!, "Friend of dogs");
        room.Panels.GetPanel<PNL_ChallengeOutgoing>().InitialiseForSession(session);
        Open<PNL_ChallengeOutgoing>(room);
        return session;
    }

    static PrivateMatchmakingSession Receive(ExhibitRoom room)
    {
        var session =
            PrivateMatchmakingSession.JoinPrivateMatch(new MatchmakingRoom { creatorDisplayName = "Friend of dogs" });
        Open<PNL_ChallengeIncoming>(room).InitialiseForSession(session);
        return session;
    }

    static T Open<T>(ExhibitPlace place) where T : UIPanel => (T)place.Panels.Show(place.Panels.GetPanel<T>().PanelId);
}
