using System.Net;
using Korvu.Records.Content;

namespace Korvu.Server;

/// <summary>
/// The settings of the server. They come from the command line, from environment variables or from appsettings.json,
/// with the names of these properties.
/// </summary>
public sealed class ServerOptions
{
    /// <summary>
    /// The address to listen on. The default is for the server inside the game. Port 0 selects a free port.
    /// </summary>
    public string Address { get; set; } = "http://127.0.0.1:0";

    /// <summary>The folder for the database file and for unsent mails.</summary>
    public string DataFolder { get; set; } =
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Korvu", "server");

    /// <summary>The connection string of a PostgreSQL database, which then replaces the database file.</summary>
    public string? PostgreSql { get; set; }

    /// <summary>The address of a Redis server. It lets players on different servers meet.</summary>
    public string? Redis { get; set; }

    /// <summary>The maximum number of players who are connected to this server.</summary>
    public int PlayersAtOnce { get; set; } = 10_000;

    /// <summary>The folder with the game's tables and texts.</summary>
    public string ContentFolder { get; set; } = ContentFiles.DefaultFolder;

    /// <summary>Enables functions that set quests and grant currency. Only for development.</summary>
    public bool DeveloperFunctions { get; set; }

    /// <summary>A key that lets developers in during maintenance. By default there is none.</summary>
    public string? DeveloperKey { get; set; }

    /// <summary>
    /// The load balancers in front of this server, as comma-separated addresses or networks. The server believes only
    /// these when they name a player's address.
    /// </summary>
    public string Balancers { get; set; } = "";

    /// <summary>The maximum number of connections from one network address. A player needs two or three.</summary>
    public int ConnectionsPerAddress { get; set; } = 500;

    /// <summary>The maximum number of sign-in attempts per minute and network address.</summary>
    public int SignInsPerMinute { get; set; } = 60;

    /// <summary>The average number of calls per second that a player may make.</summary>
    public int CallsPerSecond { get; set; } = 20;

    /// <summary>A shorter match against the computer does not count as won, because nobody can win so fast.</summary>
    public TimeSpan ShortestMatch { get; set; } = TimeSpan.FromSeconds(45);

    /// <summary>The public address of this server, for links in mails.</summary>
    public string? PublicAddress { get; set; }

    public MailOptions Mail { get; set; } = new();

    internal IPNetwork[] BalancerNetworks => balancerNetworks ??= [.. Balancers
        .Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
        .Select(text => IPAddress.TryParse(text, out var address)
            ? new IPNetwork(address, address.GetAddressBytes().Length * 8)
            : IPNetwork.TryParse(text, out var network) ? network
            : throw new InvalidDataException($"The balancer {text} is no address."))];

    internal bool IsBalancer(IPAddress address) => BalancerNetworks.Any(network => network.Contains(address));

    IPNetwork[]? balancerNetworks;
}
