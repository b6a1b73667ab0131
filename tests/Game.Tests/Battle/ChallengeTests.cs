using Korvu.Game.Battle.Network;
using Korvu.Game.Tests.Backend;
using Korvu.Realtime;

namespace Korvu.Game.Tests.Battle;

public sealed class ChallengeTests : IDisposable
{
    readonly TemporaryServer server = new();
    readonly RemotePlayer friend;
    readonly MatchFixture game;

    public ChallengeTests()
    {
        game = new MatchFixture(MatchSearchTests.SignInNewPlayer(server.Address));
        // The server refuses a deck with cards that the player does not own, and a new account has none.
        game.PlayerData.CurrentPlayerDeck = new Deck(0, []);
        friend = new RemotePlayer(server.Address, joinsRankedMatch: false);
        game.PlayUntil(() => friend.Client.IsConnectedAndReady);
    }

    MatchmakingService Matchmaking => game.Matchmaking;

    public void Dispose()
    {
        friend.Client.Disconnect();
        game.Dispose();
        server.Dispose();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_private_match_is_played_when_the_friend_accepts_the_challenge(bool friendJoinsBeforeServerReply)
    {
        var (session, roomId) = ChallengeFriend();
        var inviteReceiptCount = 0;
        session.OnInviteReceived += () => inviteReceiptCount++;
        if (!friendJoinsBeforeServerReply)
            Matchmaking.PrivateMatchInviteResponse(successful: true);
        LetFriendJoin(roomId);
        if (friendJoinsBeforeServerReply)
            Matchmaking.PrivateMatchInviteResponse(successful: true);
        Assert.Equal(1, inviteReceiptCount);
        friend.Send(NetworkProtocol.OnChallengeAccepted);
        game.PlayUntil(() => game.IsMatchOver, timeoutGameSeconds: 600);
        // A RemotePlayer gives up in the first turn by default.
        Assert.True(GameNetworkClient.Instance!.localPlayerWon);
        Assert.Equal(GameModeType.Private, Matchmaking.MatchType);
    }

    [Fact]
    public void A_connection_lost_after_a_match_is_not_a_disconnection_during_it()
    {
        var (_, roomId) = ChallengeFriend();
        Matchmaking.PrivateMatchInviteResponse(successful: true);
        LetFriendJoin(roomId);
        friend.Send(NetworkProtocol.OnChallengeAccepted);
        game.PlayUntil(() => game.IsMatchOver, timeoutGameSeconds: 600);
        game.Gameplay.DisconnectedDuringGame().Forget();
        Assert.False(game.Gameplay.localPlayerDisconnected);
    }

    [Fact]
    public void A_player_returns_to_the_menus_when_a_challenge_fails()
    {
        var (session, roomId) = ChallengeFriend();
        var isDeclined = false;
        session.OnInviteDeclined += () => isDeclined = true;
        Matchmaking.PrivateMatchInviteResponse(successful: true);
        LetFriendJoin(roomId);
        friend.Send(NetworkProtocol.OnChallengeDeclined);
        AssertMatchmakingEnds();
        Assert.True(isDeclined);

        ChallengeFriend();
        Matchmaking.PrivateMatchInviteResponse(successful: false);
        AssertMatchmakingEnds();

        Matchmaking.JoinPrivateMatch(new MatchmakingRoom { roomID = "gone" });
        AssertMatchmakingEnds();
    }

    [Fact]
    public void A_player_who_declines_a_challenge_can_be_challenged_again()
    {
        ReceiveChallenge("first").SendDeclinedMessage();
        AssertMatchmakingEnds();
        game.PlayUntil(() => friend.ReceivedEventCodes.Contains(NetworkProtocol.OnChallengeDeclined));
        LetFriendLeave();
        ReceiveChallenge("second");
    }

    [Fact]
    public void A_player_whose_challenger_leaves_can_be_challenged_again()
    {
        var isCancelled = false;
        ReceiveChallenge("first").OnOtherUserCancelled += () => isCancelled = true;
        LetFriendLeave();
        AssertMatchmakingEnds();
        Assert.True(isCancelled);
        ReceiveChallenge("second");
    }

    [Fact]
    public void A_match_starts_only_after_the_server_has_decided_who_begins()
    {
        AcceptChallenge();
        game.Play(seconds: 2);
        // The game has a log as soon as the match has started.
        Assert.Null(game.Log);
        friend.LetServerDecideWhoBegins();
        game.PlayUntil(() => game.Log is not null);
        Assert.False(game.IsInHub);
    }

    [Fact]
    public void A_player_wins_when_the_friend_leaves_the_match()
    {
        AcceptChallenge();
        game.Play(seconds: 2);
        friend.LetServerDecideWhoBegins();
        game.PlayUntil(() => game.Log is not null);
        LetFriendLeave();
        game.PlayUntil(() => game.IsMatchOver);
        Assert.True(GameNetworkClient.Instance!.localPlayerWon);
    }

    (PrivateMatchmakingSession Session, string RoomId) ChallengeFriend()
    {
        var room = new MatchmakingRoom { roomID = Guid.NewGuid().ToString() };
        var session = Matchmaking.CreatePrivateMatch(room, invitee: "Momo");
        game.PlayUntil(() => NetworkingService.Client.Room is not null);
        return (session, room.roomID);
    }

    void LetFriendJoin(string roomId)
    {
        friend.Client.JoinRoom(roomId);
        // Messages are lost until both clients know that they share the room.
        game.PlayUntil(() => NetworkingService.Client.Room is { PlayerCount: 2 } && friend.Client.Room is not null);
    }

    PrivateMatchmakingSession ReceiveChallenge(string roomId)
    {
        friend.Client.CreateRoom(new(Lobbies.Private, new() { IsVisible = false }, roomId));
        game.PlayUntil(() => friend.Client.Room is not null);
        var room = new MatchmakingRoom { roomID = roomId, creatorDisplayName = "Momo" };
        var session = Matchmaking.JoinPrivateMatch(room);
        Assert.Equal("Momo", session.GetChallengerName());
        game.PlayUntil(() => friend.Client.Room is { PlayerCount: 2 } && NetworkingService.Client.Room is not null);
        return session;
    }

    void AcceptChallenge()
    {
        ReceiveChallenge("room").SendAcceptedMessage();
        game.PlayUntil(() => friend.ReceivedEventCodes.Contains(NetworkProtocol.RegisterPlayer));
    }

    void LetFriendLeave()
    {
        friend.Client.LeaveRoom();
        game.PlayUntil(() => friend.Client.State == ClientState.ConnectedOutsideRoom);
    }

    void AssertMatchmakingEnds()
    {
        game.PlayUntil(() => Matchmaking.GetCurrentSession() is null
            && NetworkingService.Client.State == ClientState.ConnectedOutsideRoom);
        Assert.True(game.IsInHub);
    }
}
