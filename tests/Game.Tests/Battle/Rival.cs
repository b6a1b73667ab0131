using Korvu.Realtime;
using Korvu.Records.Calls;

namespace Korvu.Game.Tests.Battle;

/// <summary>
/// Another player who seeks a ranked match, or waits for a room to enter. He owns no cards, his device says what it has
/// to and no more, and he gives up as soon as a match has begun.
/// </summary>
public sealed class Rival : IRealtimeCallbacks
{
    readonly BackendConnection line;
    readonly bool isSeeking;
    int viewId;

    public Rival(string address, bool isSeeking = true)
    {
        this.isSeeking = isSeeking;
        line = new BackendConnection(address);
        Task.Run(() => line.CallAsync(new SignInWithDevice($"Rival-{Guid.NewGuid()}", CreateAccount: true))).Wait();
        Client = new RealtimeClient(new RealtimeSettings
        {
            Address = () => address, AppVersion = "Prod" + Quorvell.CurrentBundleVersion.Version,
            Ticket = () => line.Session!.Ticket,
        })
        {
            NickName = "Momo#7",
        };
        Client.AddCallbacks(this);
        Client.Connect();
    }

    public RealtimeClient Client { get; }

    /// <summary>Matches that he has lost.</summary>
    public int Defeats { get; private set; }

    /// <summary>Whether he gives up as soon as a match has begun.</summary>
    public bool GivesUp { get; set; } = true;

    public bool IsAlone { get; private set; }

    /// <summary>The codes of all that he has heard.</summary>
    public List<byte> Heard { get; } = [];

    public void Say(byte code, SeralizedMessage? message = null)
    {
        if (!Client.Raise(code, message?.SeralizeData(), ReceiverGroup.All))
            throw new InvalidOperationException("Whoever is in no room is not heard.");
    }

    public void GiveUp() => Say(NetworkProtocol.ServerPlayerResign, new PlayerResignMessage { photonId = viewId });

    /// <summary>As the referee, he lets a random number decide who begins, and tells the other player.</summary>
    public void TellWhoBegins() => Client.DrawRandomNumbers(1);

    /// <summary>The server's word on his match.</summary>
    public async Task<UserCoreData> ReportAsync()
    {
        var reply =
            await line.TryCallFunctionAsync("EndMatchResults", new EndMatchRequestData { opponentName = "Nala" });
        return RecordJson.Read<EndMatchResultsData>(RecordJson.Read<ResultsData>(reply!).returningData).playerStats!;
    }

    void IRealtimeCallbacks.OnConnectedToMaster() => Seek();

    void IRealtimeCallbacks.OnJoinRandomFailed(string message) => Seek();

    void IRealtimeCallbacks.OnPlayerLeftRoom(RoomPlayer player) => IsAlone = true;

    void IRealtimeCallbacks.OnObjectCreated(NetworkObject item)
    {
        if (item.Owner == Client.LocalPlayer!.ActorNumber)
            viewId = item.ViewId;
        if (viewId != 0 && Client.Room!.Objects.Length == 2)
            Say(NetworkProtocol.RegisterPlayer, new RegisterPlayerMessage { viewID = viewId, isHuman = true });
    }

    void IRealtimeCallbacks.OnRandomNumbersDrawn(int[] numbers)
    {
        int[] players = [.. Client.Room!.Objects.Select(static item => item.ViewId).Order()];
        Say(NetworkProtocol.GameReady, new GameReadyMessage
        {
            recipientNetId = players.First(id => id != viewId),
            activePlayerPhotonID = players[numbers[0] & 1],
        });
    }

    void Seek()
    {
        if (isSeeking && Defeats == 0)
            Client.JoinRandomRoom(new(Lobbies.Ranked));
    }

    void IRealtimeCallbacks.OnEvent(EventData data)
    {
        Heard.Add(data.Code);
        switch (data.Code)
        {
            case NetworkProtocol.OnClientLoadedIntoMatch when data.Sender != Client.LocalPlayer!.ActorNumber:
                Say(NetworkProtocol.OnClientLoadedIntoMatch);
                Client.CreateObject("HumanPlayer", [new InstantiateMessage().SeralizeData()]);
                break;
            case NetworkProtocol.GameReady:
                Say(NetworkProtocol.StartingHandSelection, new StartingHandSelectionMessage { playerNetId = viewId });
                break;
            case NetworkProtocol.StartTurn when GivesUp:
                GiveUp();
                break;
            case NetworkProtocol.EndGame:
                Defeats++;
                Client.DestroyObject(viewId);
                break;
        }
    }
}
