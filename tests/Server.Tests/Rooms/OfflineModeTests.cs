namespace Korvu.Server.Tests.Rooms;

/// <summary>Tests the room in which one player plays without a server.</summary>
public sealed class OfflineModeTests
{
    [Fact]
    public void In_offline_mode_all_callbacks_run_immediately() => TestThread.Run(thread =>
    {
        var guest = new Guest(thread, "http://127.0.0.1:1", player: null);
        var client = guest.Client;
        Assert.False(client.SendEvent(1, receivers: ReceiverGroup.All));

        client.OfflineMode = true;
        client.JoinRandomOrCreateRoom(new(Lobbies.Unranked, new()));
        client.CreateObject("Player", [1]);
        client.CreateObject("Computer", [2]);
        client.SendEvent(1, receivers: ReceiverGroup.Others);
        client.SendEvent(2, new object?[] { 5 }, ReceiverGroup.MasterClient);
        client.SendEvent(3, receivers: ReceiverGroup.All, targets: 2);

        Assert.Equal(["created", "joined", "object 1", "object 2"], guest.Log);
        Assert.Equal([(2, 1), (3, 1)], guest.Events.Select(data => ((int)data.Code, data.Sender)));
        Assert.True(client is { IsConnectedAndReady: true, IsMasterClient: true, LocalPlayer.ActorNumber: 1 });

        client.OfflineMode = false;
        Assert.Equal(["no object 1", "no object 2", "left"], guest.Log.Skip(4));
        Assert.Equal(ClientState.Disconnected, client.State);
        return Task.CompletedTask;
    });

    [Fact]
    public void A_listener_that_fails_does_not_affect_the_others()
    {
        var guest = default(Guest);
        Assert.Throws<FormatException>(() => TestThread.Run(async thread =>
        {
            guest = new Guest(thread, "http://127.0.0.1:1", player: null);
            guest.Client.RemoveCallbacks(guest);
            guest.Client.AddCallbacks(new FailingListener());
            guest.Client.AddCallbacks(guest);
            guest.Client.OfflineMode = true;
            guest.Client.CreateRoom(new(Lobbies.Unranked, new()));
            await thread.WaitUntilAsync(() => false);
        }));
        Assert.Equal(["created", "joined"], guest!.Log);
    }

    sealed class FailingListener : IRealtimeCallbacks
    {
        public void OnJoinedRoom() => throw new FormatException();
    }
}
