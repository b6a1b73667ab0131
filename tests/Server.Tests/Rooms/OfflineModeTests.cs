/*
 * Checks that a client in offline mode behaves like a connected one that is alone in its room. The
 * tests compare the log and the events right after the calls, without waiting, which proves that
 * the callbacks run before each call returns. Most of them start from CreateDeviceInOfflineRoom,
 * which enters a room and creates two network objects.
 */
namespace Korvu.Server.Tests.Rooms;

public sealed class OfflineModeTests
{
    const string AddressWithoutServer = "http://127.0.0.1:1";

    [Fact]
    public void Events_cannot_be_sent_outside_a_room() => TestThread.Run(thread =>
    {
        var client = new Device(thread, AddressWithoutServer, player: null).Client;
        Assert.False(client.SendEvent(code: 1, receivers: ReceiverGroup.All));
        return Task.CompletedTask;
    });

    [Fact]
    public void Rooms_and_network_objects_are_created_immediately_in_offline_mode() => TestThread.Run(thread =>
    {
        var device = CreateDeviceInOfflineRoom(thread);
        Assert.Equal(["created", "joined", "object 1", "object 2"], device.Log);
        return Task.CompletedTask;
    });

    [Fact]
    public void In_offline_mode_the_player_is_connected_as_actor_1_and_master_client() => TestThread.Run(thread =>
    {
        var device = CreateDeviceInOfflineRoom(thread);
        Assert.True(device.Client is { IsConnectedAndReady: true, IsMasterClient: true, LocalPlayer.ActorNumber: 1 });
        return Task.CompletedTask;
    });

    [Fact]
    public void In_offline_mode_events_to_the_player_arrive_immediately() => TestThread.Run(thread =>
    {
        // Event 1 reaches nobody, because there are no others. Event 2 arrives because the player
        // is the master client. Event 3 arrives although its target, actor 2, is not in the room.
        const int absentPlayer = 2;
        var device = CreateDeviceInOfflineRoom(thread);
        device.Client.SendEvent(code: 1, receivers: ReceiverGroup.Others);
        device.Client.SendEvent(code: 2, new object?[] { 5 }, ReceiverGroup.MasterClient);
        device.Client.SendEvent(code: 3, receivers: ReceiverGroup.All, targetActors: absentPlayer);
        Assert.Equal([(2, 1), (3, 1)], device.Events.Select(data => ((int)data.Code, data.Sender)));
        return Task.CompletedTask;
    });

    [Fact]
    public void Ending_offline_mode_destroys_the_network_objects_and_leaves_the_room() => TestThread.Run(thread =>
    {
        var device = CreateDeviceInOfflineRoom(thread);
        device.Log.Clear();
        device.Client.OfflineMode = false;
        // The objects are destroyed in the order of their creation, and before the player leaves
        // the room.
        Assert.Equal(["no object 1", "no object 2", "left"], device.Log);
        Assert.Equal(ClientState.Disconnected, device.Client.State);
        return Task.CompletedTask;
    });

    [Fact]
    public void If_one_listener_throws_the_others_are_still_called()
    {
        var device = default(Device);
        Assert.Throws<FormatException>(() => TestThread.Run(async thread =>
        {
            device = new Device(thread, AddressWithoutServer, player: null);
            // Removing the device and adding it again puts it behind the throwing listener. If it
            // came first, it would be called before the exception, and the test would prove
            // nothing.
            device.Client.RemoveCallbacks(device);
            device.Client.AddCallbacks(new ThrowingListener());
            device.Client.AddCallbacks(device);
            device.Client.OfflineMode = true;
            device.Client.CreateRoom(new(Lobbies.Unranked, new()));
            // This condition never becomes true. The wait only leaves time for the listener's
            // exception to surface from TestThread.Run.
            await thread.WaitUntilAsync(() => false, "the listener's exception");
        }));
        Assert.Equal(["created", "joined"], device!.Log);
    }

    static Device CreateDeviceInOfflineRoom(TestThread thread)
    {
        var device = new Device(thread, AddressWithoutServer, player: null);
        device.Client.OfflineMode = true;
        device.Client.JoinRandomOrCreateRoom(new(Lobbies.Unranked, new()));
        device.Client.CreateNetworkObject("Player", [1]);
        device.Client.CreateNetworkObject("Computer", [2]);
        return device;
    }

    sealed class ThrowingListener : IRealtimeCallbacks
    {
        public void OnJoinedRoom() => throw new FormatException();
    }
}
