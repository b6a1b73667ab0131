using MessagePack;

namespace Korvu.Realtime;

/// <summary>
/// The state of a room. Each change creates a new state, which is sent to all players as a whole, so they cannot miss a
/// change.
/// </summary>
public sealed record Room
{
    public required string Name { get; init; }
    public required string Lobby { get; init; }

    /// <summary>The version of the game that all players in the room use.</summary>
    public required string AppVersion { get; init; }

    public int MaxPlayers { get; init; }

    /// <summary>Whether other players may enter.</summary>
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

    /// <summary>Increases with every change.</summary>
    public long Version { get; init; }

    /// <summary>Increases when a property is set.</summary>
    public int PropertiesVersion { get; init; }

    /// <summary>The highest actor number so far. Numbers of players who have left are not used again.</summary>
    public int LastActor { get; init; }

    /// <summary>The highest <see cref="NetworkObject.ViewId"/> so far.</summary>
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

    /// <summary>Adds a player, whose actor number is the new <see cref="LastActor"/>.</summary>
    public Room Enter(string userId, string nickName) => this with
    {
        Players = [.. Players, new RoomPlayer(LastActor + 1, userId, nickName)],
        LastActor = LastActor + 1,
        MasterClient = Players.Length == 0 ? LastActor + 1 : MasterClient,
    };

    /// <summary>
    /// Removes a player and his objects. If he was the master client, the player who has been in the room longest
    /// replaces him.
    /// </summary>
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
    /// Applies a player's change if it has the next number. Otherwise returns the same room, because the change is a
    /// repetition or an earlier one is missing.
    /// </summary>
    public Room ChangeInOrder(int actorNumber, int changeNumber, Func<Room, Room> change) =>
        Find(actorNumber) is { } player && player.Changes == changeNumber
        ? change(Replace(player with { Changes = changeNumber + 1 }))
        : this;

    /// <summary>Updates the data of a player.</summary>
    public Room Replace(RoomPlayer player) =>
        this with { Players = [.. Players.Select(other => other.ActorNumber == player.ActorNumber ? player : other)] };

    public Room Change(RoomChange change) => this with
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
