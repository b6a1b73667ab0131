/*
 * Opens the challenge and search popups in chosen situations for the showroom, each under the name
 * in its Exhibit attribute. The methods open a panel, give it a made-up session where one is
 * needed, and then call the panel or raise the session's callback as a real event would.
 */
using Korvu.Game.Battle.Network;
using Korvu.Game.Developer.Showroom;

namespace Korvu.Game.Screens.MainMenu;

static class MatchmakingExhibits
{
    [Exhibit("Matchmaking_ChallengeIncoming")]
    static void IncomingChallenge(ExhibitWithoutServer room) => OpenIncomingChallenge(room);

    /// <summary>Needs a running game, because only a player with a deck can accept a challenge.</summary>
    [Exhibit("incoming-challenge-accepted")]
    static void IncomingChallengeAccepted(RunningGame game) => Open<PNL_ChallengeIncoming>(game).UI_AcceptChallenge();

    /// <summary>
    /// Works without a new session: where the panel has none, declining sends nothing and just
    /// shows the message.
    /// </summary>
    [Exhibit("incoming-challenge-declined")]
    static void IncomingChallengeDeclined(ExhibitWithoutServer room) =>
        Open<PNL_ChallengeIncoming>(room).UI_DeclineChallenge();

    /// <summary>
    /// Invoking the callback relies on InitialiseForSession having subscribed to it, which
    /// OpenIncomingChallenge does before it returns the session.
    /// </summary>
    [Exhibit("incoming-challenge-cancelled")]
    static void IncomingChallengeCancelled(ExhibitWithoutServer room) =>
        OpenIncomingChallenge(room).OnOtherUserCancelled!();

    [Exhibit("Matchmaking_ChallengeOutgoing")]
    static void OutgoingChallenge(ExhibitWithoutServer room) => OpenOutgoingChallenge(room);

    [Exhibit("outgoing-challenge-declined")]
    static void OutgoingChallengeDeclined(ExhibitWithoutServer room) =>
        OpenOutgoingChallenge(room).OnInviteDeclined!();

    [Exhibit("search-found")]
    static void OpponentFound(ExhibitWithoutServer room) =>
        Open<PNL_MatchMaking>(room).DisplayMatchReadyToStart();

    [Exhibit("search-widened")]
    static void SearchWidened(ExhibitWithoutServer room)
    {
        // Both calls must go to the same panel, because the text depends on how often it was
        // called.
        var searchPopup = Open<PNL_MatchMaking>(room);
        searchPopup.DisplayWaitingForPlayers();
        // The second call tells the player that the search has been widened.
        searchPopup.DisplayWaitingForPlayers();
    }

    static PrivateMatchmakingSession OpenOutgoingChallenge(ExhibitWithoutServer room)
    {
        var session = PrivateMatchmakingSession.CreateNewPrivateMatch(
            new(), _roomParams: null!, _invitee: "Friend of dogs");
        // The panel gets its session before it is shown; for an incoming challenge the order is
        // the reverse.
        room.Panels.GetPanel<PNL_ChallengeOutgoing>().InitialiseForSession(session);
        Open<PNL_ChallengeOutgoing>(room);
        return session;
    }

    static PrivateMatchmakingSession OpenIncomingChallenge(ExhibitWithoutServer room)
    {
        var session =
            PrivateMatchmakingSession.JoinPrivateMatch(new MatchmakingRoom { creatorDisplayName = "Friend of dogs" });
        Open<PNL_ChallengeIncoming>(room).InitialiseForSession(session);
        return session;
    }

    /// <summary>
    /// Gets the panel by type just to learn its id, then shows it by that id. The cast holds as
    /// long as the id belongs to that same panel type.
    /// </summary>
    static T Open<T>(OpenedExhibit room) where T : UIPanel =>
        (T)room.Panels.Show(room.Panels.GetPanel<T>().PanelId);
}
