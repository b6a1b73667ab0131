using Korvu.Game.Battle.Network;
using Korvu.Game.Tests.Backend;
using Korvu.Realtime;

namespace Korvu.Game.Tests.Battle;

/// <summary>Friends who challenge each other, over a real server.</summary>
public sealed class ChallengeTests : IDisposable
{
    readonly PrivateServer server = new();
    readonly Rival friend;
    readonly MatchTable table;

    public ChallengeTests()
    {
        table = new MatchTable(SearchTests.SignIn(server.Address));
        // A new account has no cards, and may bring none.
        table.Account.CurrentPlayerDeck = new Deck(0, []);
        friend = new Rival(server.Address, isSeeking: false);
        table.PlayUntil(() => friend.Client.IsConnectedAndReady);
    }

    MatchmakingService Matchmaking => table.Matchmaking;

    public void Dispose()
    {
        friend.Client.Disconnect();
        table.Dispose();
        server.Dispose();
    }

    /// <summary>The friend may enter before the server has said that he was reached, or after.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_friend_who_accepts_a_challenge_gets_the_match(bool isQuick)
    {
        var (session, room) = Challenge();
        var received = 0;
        session.OnInviteReceived += () => received++;
        if (!isQuick)
            Matchmaking.PrivateMatchInviteResponse(successful: true);
        LetFriendIn(room);
        if (isQuick)
            Matchmaking.PrivateMatchInviteResponse(successful: true);
        Assert.Equal(1, received);
        friend.Say(NetworkProtocol.OnChallengeAccepted);
        table.PlayUntil(() => table.IsMatchOver, seconds: 600);
        Assert.True(GameNetworkClient.Instance!.localPlayerWon);
        Assert.Equal(GameModeType.Private, Matchmaking.MatchType);

        // A line that breaks now takes nothing back.
        table.Gameplay.DisconnectedDuringGame().Forget();
        Assert.False(table.Gameplay.localPlayerDisconnected);
    }

    [Fact]
    public void A_player_whose_friend_does_not_come_can_play_again()
    {
        var (session, room) = Challenge();
        var declined = false;
        session.OnInviteDeclined += () => declined = true;
        Matchmaking.PrivateMatchInviteResponse(successful: true);
        LetFriendIn(room);
        friend.Say(NetworkProtocol.OnChallengeDeclined);
        IsFree();
        Assert.True(declined);

        Challenge();
        Matchmaking.PrivateMatchInviteResponse(successful: false);
        IsFree();

        Matchmaking.JoinPrivateMatch(new MatchmakingRoom { roomID = "gone" });
        IsFree();
    }

    [Fact]
    public void A_challenged_player_answers_or_is_told_that_it_is_too_late()
    {
        var session = Follow("one");
        session.SendDeclinedMessage();
        IsFree();
        table.PlayUntil(() => friend.Heard.Contains(NetworkProtocol.OnChallengeDeclined));
        LeaveFriend();

        var cancelled = false;
        session = Follow("two");
        session.OnOtherUserCancelled += () => cancelled = true;
        LeaveFriend();
        IsFree();
        Assert.True(cancelled);

        session = Follow("three");
        session.SendAcceptedMessage();
        table.PlayUntil(() => friend.Heard.Contains(NetworkProtocol.RegisterPlayer));
        table.Play(2);
        Assert.Null(table.Log);
        // The starting hands depend on who begins.
        friend.TellWhoBegins();
        table.PlayUntil(() => table.Log is not null);
        Assert.False(table.IsInHub);

        // Whoever leaves now has lost.
        LeaveFriend();
        table.PlayUntil(() => table.IsMatchOver);
        Assert.True(GameNetworkClient.Instance!.localPlayerWon);
    }

    (PrivateMatchmakingSession Session, string Room) Challenge()
    {
        var room = new MatchmakingRoom { roomID = Guid.NewGuid().ToString() };
        var session = Matchmaking.CreatePrivateMatch(room, "Momo");
        table.PlayUntil(() => NetworkingService.Client.Room is not null);
        return (session, room.roomID);
    }

    void LetFriendIn(string room)
    {
        friend.Client.JoinRoom(room);
        // Each of the two learns of it by himself, and neither can say anything before.
        table.PlayUntil(() => NetworkingService.Client.Room is { PlayerCount: 2 } && friend.Client.Room is not null);
    }

    /// <summary>The friend opens a room, and the player enters it.</summary>
    PrivateMatchmakingSession Follow(string room)
    {
        friend.Client.CreateRoom(new(Lobbies.Private, new() { IsVisible = false }, room));
        table.PlayUntil(() => friend.Client.Room is not null);
        var session = Matchmaking.JoinPrivateMatch(new MatchmakingRoom { roomID = room, creatorDisplayName = "Momo" });
        Assert.Equal("Momo", session.GetChallengerName());
        table.PlayUntil(() => friend.Client.Room is { PlayerCount: 2 } && NetworkingService.Client.Room is not null);
        return session;
    }

    void LeaveFriend()
    {
        friend.Client.LeaveRoom();
        table.PlayUntil(() => friend.Client.State == ClientState.ConnectedToMaster);
    }

    void IsFree()
    {
        table.PlayUntil(() => Matchmaking.GetCurrentSession() is null
            && NetworkingService.Client.State == ClientState.ConnectedToMaster);
        Assert.True(table.IsInHub);
    }
}
