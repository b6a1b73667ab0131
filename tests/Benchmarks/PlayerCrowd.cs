/*
 * Signs in a new account for each player over HTTP and then connects a realtime client for each.
 * Both arrays have the same order, so one index stands for one player in both.
 */
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server.Tests;
using Korvu.Server.Tests.Rooms;

namespace Korvu.Benchmarks;

public static class PlayerCrowd
{
    public static async Task<(BackendConnection[] Connections, RealtimeClient[] Clients)> ConnectAsync(
        TestThread thread, ServerProgram server, int playerCount)
    {
        var connections = new BackendConnection[playerCount];
        var http = new HttpClient();
        // At most 16 sign-ins run at once. Each writes only its own array element, so no lock is
        // needed.
        await Parallel.ForAsync(0, playerCount, new ParallelOptions { MaxDegreeOfParallelism = 16 }, async (i, _) =>
        {
            connections[i] = new BackendConnection(http, server.Address);
            await connections[i].CallAsync(new SignInWithDevice($"Device-{Guid.NewGuid()}", CreateAccount: true));
        });
        // The ticket is read from the session, so all players must have signed in before a client
        // connects.
        var clients = Array.ConvertAll(connections, connection => new RealtimeClient(new()
        {
            GetServerAddress = () => server.Address,
            GetTicket = () => connection.Session!.Ticket,
        }));
        // Each group must be connected before the next one starts: 120 players come as 50, 50 and
        // 20.
        foreach (var group in clients.Chunk(50))
        {
            foreach (var client in group)
            {
                client.AddCallbacks(new FailureListener());
                client.Connect();
            }
            await thread.WaitUntilAsync(() => group.All(client => client.IsConnected));
        }
        return (connections, clients);
    }

    sealed class FailureListener : IRealtimeCallbacks
    {
        public void OnDisconnected(DisconnectCause cause) =>
            throw new InvalidOperationException($"A player has no connection: {cause}");
        public void OnCreateRoomFailed(string message) => throw new InvalidOperationException(message);
        public void OnJoinRoomFailed(string message) => throw new InvalidOperationException(message);
    }
}
