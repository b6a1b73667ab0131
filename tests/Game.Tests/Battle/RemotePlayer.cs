using Korvu.Realtime;
using Korvu.Records.Calls;

namespace Korvu.Game.Tests.Battle;

/// <summary>Simulates the device of another player.</summary>
public sealed class RemotePlayer : IRealtimeCallbacks
{
    readonly BackendConnection connection;
    readonly bool joinsRankedMatch;
    int ownObjectId;
    bool hasFinishedMatch;

    public RemotePlayer(string address, bool joinsRankedMatch = true)
    {
        this.joinsRankedMatch = joinsRankedMatch;
        connection = new BackendConnection(address);
        Task.Run(() => connection.CallAsync(new SignInWithDevice($"Rival-{Guid.NewGuid()}", CreateAccount: true)))
            .Wait();
        Client = new RealtimeClient(new RealtimeSettings
        {
            GetServerAddress = () => address, AppVersion = "Prod" + Quorvell.CurrentBundleVersion.Version,
            GetTicket = () => connection.Session!.Ticket,
        })
        {
            NickName = "Momo#7",
        };
        Client.AddCallbacks(this);
        Client.Connect();
    }

    public RealtimeClient Client { get; }

    public bool GivesUpInFirstTurn { get; set; } = true;

    public bool HasSeenPlayerLeave { get; private set; }

    public List<byte> ReceivedEventCodes { get; } = [];

    public void Send(byte code, SeralizedMessage? message = null)
    {
        if (!Client.SendEvent(code, message?.SeralizeData(), ReceiverGroup.All))
            throw new InvalidOperationException("The player is not in a room.");
    }

    public void GiveUp() =>
        Send(NetworkProtocol.ServerPlayerResign, new PlayerResignMessage { photonId = ownObjectId });

    public void LetServerDecideWhoBegins() => Client.RequestSeeds(count: 1);

    public async Task<UserCoreData> ReportResultAsync()
    {
        var reply =
            await connection.TryCallFunctionAsync("EndMatchResults", new EndMatchRequestData { opponentName = "Nala" });
        return RecordJson.Read<EndMatchResultsData>(RecordJson.Read<ResultsData>(reply!).returningData).playerStats!;
    }

    // Also called when the client has left a room.
    void IRealtimeCallbacks.OnConnectedOutsideRoom() => JoinRankedMatchIfNeeded();

    void IRealtimeCallbacks.OnJoinRandomRoomFailed(string message) => JoinRankedMatchIfNeeded();

    void IRealtimeCallbacks.OnPlayerLeftRoom(RoomPlayer player) => HasSeenPlayerLeave = true;

    void IRealtimeCallbacks.OnObjectCreated(NetworkObject item)
    {
        if (item.Owner == Client.LocalPlayer!.ActorNumber)
            ownObjectId = item.ViewId;
        if (ownObjectId != 0 && Client.Room!.Objects.Length == 2)
            Send(NetworkProtocol.RegisterPlayer, new RegisterPlayerMessage { viewID = ownObjectId, isHuman = true });
    }

    void IRealtimeCallbacks.OnSeedsReceived(int[] seeds)
    {
        int[] objectIds = [.. Client.Room!.Objects.Select(static item => item.ViewId).Order()];
        Send(NetworkProtocol.GameReady, new GameReadyMessage
        {
            recipientNetId = objectIds.First(id => id != ownObjectId),
            activePlayerPhotonID = objectIds[seeds[0] & 1],
        });
    }

    void JoinRankedMatchIfNeeded()
    {
        if (joinsRankedMatch && !hasFinishedMatch)
            Client.JoinRandomRoom(new(Lobbies.Ranked));
    }

    void IRealtimeCallbacks.OnEvent(EventData data)
    {
        ReceivedEventCodes.Add(data.Code);
        switch (data.Code)
        {
            case NetworkProtocol.OnClientLoadedIntoMatch when data.Sender != Client.LocalPlayer!.ActorNumber:
                Send(NetworkProtocol.OnClientLoadedIntoMatch);
                Client.CreateNetworkObject("HumanPlayer", [new InstantiateMessage().SeralizeData()]);
                break;
            case NetworkProtocol.GameReady:
                Send(NetworkProtocol.StartingHandSelection,
                    new StartingHandSelectionMessage { playerNetId = ownObjectId });
                break;
            case NetworkProtocol.StartTurn when GivesUpInFirstTurn:
                GiveUp();
                break;
            case NetworkProtocol.EndGame:
                hasFinishedMatch = true;
                Client.DestroyNetworkObject(ownObjectId);
                break;
        }
    }
}
