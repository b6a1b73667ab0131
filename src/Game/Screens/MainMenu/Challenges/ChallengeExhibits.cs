using Korvu.Game.Battle.Network;
using Korvu.Game.Developer.Showroom;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>Challenges as both players see them, in all their states.</summary>
static class ChallengeExhibits
{
    [Exhibit("Matchmaking_ChallengeIncoming")]
    static void Incoming(Room room) => Receive(room);

    /// <summary>This one needs a running game, because only a player with a deck can accept.</summary>
    [Exhibit("challenge-accepted")]
    static void Accepted(RunningGame game) => Open<PNL_ChallengeIncoming>(game).UI_AcceptChallenge();

    [Exhibit("challenge-declined")]
    static void Declined(Room room) => Open<PNL_ChallengeIncoming>(room).UI_DeclineChallenge();

    [Exhibit("challenge-cancelled")]
    static void Cancelled(Room room) => Receive(room).OnOtherUserCancelled!();

    [Exhibit("Matchmaking_ChallengeOutgoing")]
    static void Sent(Room room) => Send(room);

    [Exhibit("challenge-refused")]
    static void Refused(Room room) => Send(room).OnInviteDeclined!();

    [Exhibit("search-found")]
    static void Found(Room room) => Open<PNL_MatchMaking>(room).DisplayMatchReadyToStart();

    [Exhibit("search-widened")]
    static void Widened(Room room)
    {
        var search = Open<PNL_MatchMaking>(room);
        search.DisplayWaitingForPlayers();
        search.DisplayWaitingForPlayers();
    }

    static PrivateMatchmakingSession Send(Room room)
    {
        var session = PrivateMatchmakingSession.CreateNewPrivateMatch(new(), null!, "Friend of dogs");
        room.Panels.GetPanel<PNL_ChallengeOutgoing>().InitialiseForSession(session);
        Open<PNL_ChallengeOutgoing>(room);
        return session;
    }

    static PrivateMatchmakingSession Receive(Room room)
    {
        var session =
            PrivateMatchmakingSession.JoinPrivateMatch(new MatchmakingRoom { creatorDisplayName = "Friend of dogs" });
        Open<PNL_ChallengeIncoming>(room).InitialiseForSession(session);
        return session;
    }

    static T Open<T>(Place place) where T : UIPanel => (T)place.Panels.Show(place.Panels.GetPanel<T>().PanelId);
}
