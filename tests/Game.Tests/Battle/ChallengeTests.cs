using Korvu.Game.Battle.Network;
using Korvu.Game.Tests.Backend;
using Korvu.Realtime;

namespace Korvu.Game.Tests.Battle;

/// <summary>Tests on a real server how friends challenge each other.</summary>
public sealed class ChallengeTests : IDisposable
{
    readonly PrivateServer server = new();
    readonly RemotePlayer friend;
    readonly MatchFixture game;

    public ChallengeTests()
    {
        game = new MatchFixture(MatchSearchTests.SignInNewPlayer(server.Address));
        // A new account has no cards, so its deck must be empty.
        game.Account.CurrentPlayerDeck = new Deck(0, []);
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

    /// <summary>
    /// The friend can join the room before or after the server confirms that the challenge was delivered.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_match_starts_when_the_friend_accepts_the_challenge(bool joinsBeforeConfirmation)
    {
        var (session, roomId) = ChallengeFriend();
        var inviteReceivedCount = 0;
        session.OnInviteReceived += () => inviteReceivedCount++;
        if (!joinsBeforeConfirmation)
            Matchmaking.PrivateMatchInviteResponse(successful: true);
        LetFriendJoin(roomId);
        if (joinsBeforeConfirmation)
            Matchmaking.PrivateMatchInviteResponse(successful: true);
        Assert.Equal(1, inviteReceivedCount);
        friend.Send(NetworkProtocol.OnChallengeAccepted);
        game.PlayUntil(() => game.IsMatchOver, seconds: 600);
        Assert.True(GameNetworkClient.Instance!.localPlayerWon);
        Assert.Equal(GameModeType.Private, Matchmaking.MatchType);

        // A connection that is lost after the match does not change the result.
        game.Gameplay.DisconnectedDuringGame().Forget();
        Assert.False(game.Gameplay.localPlayerDisconnected);
    }

    [Fact]
    public void A_player_whose_challenge_fails_can_play_again()
    {
        var (session, roomId) = ChallengeFriend();
        var isDeclined = false;
        session.OnInviteDeclined += () => isDeclined = true;
        Matchmaking.PrivateMatchInviteResponse(successful: true);
        LetFriendJoin(roomId);
        friend.Send(NetworkProtocol.OnChallengeDeclined);
        AssertMatchmakingEnded();
        Assert.True(isDeclined);

        ChallengeFriend();
        Matchmaking.PrivateMatchInviteResponse(successful: false);
        AssertMatchmakingEnded();

        Matchmaking.JoinPrivateMatch(new MatchmakingRoom { roomID = "gone" });
        AssertMatchmakingEnded();
    }

    [Fact]
    public void A_challenged_player_can_decline_or_accept_until_the_friend_leaves()
    {
        var session = ReceiveChallenge("one");
        session.SendDeclinedMessage();
        AssertMatchmakingEnded();
        game.PlayUntil(() => friend.ReceivedEventCodes.Contains(NetworkProtocol.OnChallengeDeclined));
        LetFriendLeave();

        var isCancelled = false;
        session = ReceiveChallenge("two");
        session.OnOtherUserCancelled += () => isCancelled = true;
        LetFriendLeave();
        AssertMatchmakingEnded();
        Assert.True(isCancelled);

        session = ReceiveChallenge("three");
        session.SendAcceptedMessage();
        game.PlayUntil(() => friend.ReceivedEventCodes.Contains(NetworkProtocol.RegisterPlayer));
        game.Play(2);
        // The match does not start before the referee has decided who begins.
        Assert.Null(game.Log);
        friend.ChooseStartingPlayer();
        game.PlayUntil(() => game.Log is not null);
        Assert.False(game.IsInHub);

        // A player who leaves the room during a match loses it.
        LetFriendLeave();
        game.PlayUntil(() => game.IsMatchOver);
        Assert.True(GameNetworkClient.Instance!.localPlayerWon);
    }

    (PrivateMatchmakingSession Session, string RoomId) ChallengeFriend()
    {
        var room = new MatchmakingRoom { roomID = Guid.NewGuid().ToString() };
        var session = Matchmaking.CreatePrivateMatch(room, "Momo");
        game.PlayUntil(() => NetworkingService.Client.Room is not null);
        return (session, room.roomID);
    }

    void LetFriendJoin(string roomId)
    {
        friend.Client.JoinRoom(roomId);
        // Messages are lost until both clients know that they share the room.
        game.PlayUntil(() => NetworkingService.Client.Room is { PlayerCount: 2 } && friend.Client.Room is not null);
    }

    /// <summary>The friend creates a room, and the player joins it.</summary>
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

    void LetFriendLeave()
    {
        friend.Client.LeaveRoom();
        game.PlayUntil(() => friend.Client.State == ClientState.ConnectedToMaster);
    }

    void AssertMatchmakingEnded()
    {
        game.PlayUntil(() => Matchmaking.GetCurrentSession() is null
            && NetworkingService.Client.State == ClientState.ConnectedToMaster);
        Assert.True(game.IsInHub);
    }
}
