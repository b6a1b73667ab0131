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
        var (session, room) = ChallengeFriend();
        var receivedCount = 0;
        session.OnInviteReceived += () => receivedCount++;
        if (!joinsBeforeConfirmation)
            Matchmaking.PrivateMatchInviteResponse(successful: true);
        JoinAsFriend(room);
        if (joinsBeforeConfirmation)
            Matchmaking.PrivateMatchInviteResponse(successful: true);
        Assert.Equal(1, receivedCount);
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
        var (session, room) = ChallengeFriend();
        var isDeclined = false;
        session.OnInviteDeclined += () => isDeclined = true;
        Matchmaking.PrivateMatchInviteResponse(successful: true);
        JoinAsFriend(room);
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
        var session = JoinFriendsRoom("one");
        session.SendDeclinedMessage();
        AssertMatchmakingEnded();
        game.PlayUntil(() => friend.ReceivedCodes.Contains(NetworkProtocol.OnChallengeDeclined));
        LeaveAsFriend();

        var isCancelled = false;
        session = JoinFriendsRoom("two");
        session.OnOtherUserCancelled += () => isCancelled = true;
        LeaveAsFriend();
        AssertMatchmakingEnded();
        Assert.True(isCancelled);

        session = JoinFriendsRoom("three");
        session.SendAcceptedMessage();
        game.PlayUntil(() => friend.ReceivedCodes.Contains(NetworkProtocol.RegisterPlayer));
        game.Play(2);
        // The match does not start before the referee has decided who begins.
        Assert.Null(game.Log);
        friend.ChooseStartingPlayer();
        game.PlayUntil(() => game.Log is not null);
        Assert.False(game.IsInHub);

        // A player who leaves the room during a match loses it.
        LeaveAsFriend();
        game.PlayUntil(() => game.IsMatchOver);
        Assert.True(GameNetworkClient.Instance!.localPlayerWon);
    }

    (PrivateMatchmakingSession Session, string Room) ChallengeFriend()
    {
        var room = new MatchmakingRoom { roomID = Guid.NewGuid().ToString() };
        var session = Matchmaking.CreatePrivateMatch(room, "Momo");
        game.PlayUntil(() => NetworkingService.Client.Room is not null);
        return (session, room.roomID);
    }

    void JoinAsFriend(string room)
    {
        friend.Client.JoinRoom(room);
        // Messages are lost until both clients know that they share the room.
        game.PlayUntil(() => NetworkingService.Client.Room is { PlayerCount: 2 } && friend.Client.Room is not null);
    }

    /// <summary>The friend creates a room, and the player joins it.</summary>
    PrivateMatchmakingSession JoinFriendsRoom(string room)
    {
        friend.Client.CreateRoom(new(Lobbies.Private, new() { IsVisible = false }, room));
        game.PlayUntil(() => friend.Client.Room is not null);
        var session = Matchmaking.JoinPrivateMatch(new MatchmakingRoom { roomID = room, creatorDisplayName = "Momo" });
        Assert.Equal("Momo", session.GetChallengerName());
        game.PlayUntil(() => friend.Client.Room is { PlayerCount: 2 } && NetworkingService.Client.Room is not null);
        return session;
    }

    void LeaveAsFriend()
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
