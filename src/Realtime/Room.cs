using MessagePack;

namespace Korvu.Realtime;

/// <summary>The state of a room, which is sent to all its players after each change.</summary>
public sealed record Room
{
    public required string Name { get; init; }
    public required string Lobby { get; init; }
    public required string AppVersion { get; init; }
    public int MaxPlayers { get; init; }
    public bool IsOpen { get; init; }

    /// <summary>Whether a random search can find the room.</summary>
    public bool IsVisible { get; init; }

    public IReadOnlyDictionary<string, object?> Properties { get; init; } = new Dictionary<string, object?>();

    /// <summary>The names of the properties that a search can filter by.</summary>
    public string[] LobbyProperties { get; init; } = [];

    public RoomPlayer[] Players { get; init; } = [];
    public NetworkObject[] Objects { get; init; } = [];

    /// <summary>The actor number of the player whose device is the referee.</summary>
    public int MasterClient { get; init; }

    /// <summary>Whoever stores a changed room must increase its version.</summary>
    public long Version { get; init; }

    public int PropertiesVersion { get; init; }

    /// <summary>The highest actor number that any player has had, even if he has left.</summary>
    public int LastActor { get; init; }

    public int LastViewId { get; init; }

    [IgnoreMember]
    public int PlayerCount => Players.Length;

    public RoomPlayer? Find(int actorNumber) => Array.Find(Players, player => player.ActorNumber == actorNumber);

    public static Room Create(EnterRoomParams request, string appVersion) => new()
    {
        AppVersion = appVersion,
        Name = request.Name,
        Lobby = request.Lobby,
        MaxPlayers = request.Options.MaxPlayers,
        IsOpen = request.Options.IsOpen,
        IsVisible = request.Options.IsVisible,
        Properties = request.Options.Properties,
        LobbyProperties = request.Options.LobbyProperties,
    };

    public Room Enter(string userId, string nickName) => this with
    {
        Players = [.. Players, new RoomPlayer(LastActor + 1, userId, nickName)],
        LastActor = LastActor + 1,
        MasterClient = Players.Length == 0 ? LastActor + 1 : MasterClient,
    };

    /// <summary>Removes a player and his objects.</summary>
    public Room Leave(int actorNumber)
    {
        RoomPlayer[] remainingPlayers = [.. Players.Where(player => player.ActorNumber != actorNumber)];
        return this with
        {
            Players = remainingPlayers,
            Objects = [.. Objects.Where(item => item.Owner != actorNumber)],
            MasterClient = MasterClient == actorNumber && remainingPlayers.Length > 0
                ? remainingPlayers[0].ActorNumber : MasterClient,
        };
    }

    /// <summary>
    /// Changes nothing if the change was already applied, or if an earlier change of the player is missing.
    /// </summary>
    /// <param name="changeNumber">0 for the player's first change of the room.</param>
    public Room ChangeInOrder(int actorNumber, int changeNumber, Func<Room, Room> change) =>
        Find(actorNumber) is { Changes: var appliedChangeCount } player && appliedChangeCount == changeNumber
            ? change(Replace(player with { Changes = appliedChangeCount + 1 }))
            : this;

    public Room Replace(RoomPlayer player) =>
        this with { Players = [.. Players.Select(other => other.ActorNumber == player.ActorNumber ? player : other)] };

    public Room Apply(RoomChange change) => this with
    {
        IsOpen = change.IsOpen ?? IsOpen,
        IsVisible = change.IsVisible ?? IsVisible,
        Properties = new Dictionary<string, object?>(
            [.. Properties.Where(old => !change.Properties.ContainsKey(old.Key)), .. change.Properties]),
        PropertiesVersion = PropertiesVersion + (change.Properties.Count > 0 ? 1 : 0),
    };

    public Room AddObject(int owner, string template, object?[] data) => this with
    {
        Objects = [.. Objects, new NetworkObject(LastViewId + 1, owner, template, data)],
        LastViewId = LastViewId + 1,
    };

    public Room RemoveObject(int owner, int viewId) => this with
    {
        Objects = [.. Objects.Where(item => item.ViewId != viewId || item.Owner != owner)],
    };
}
