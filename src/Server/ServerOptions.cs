using System.Net;
using Korvu.Records.Content;

namespace Korvu.Server;

/// <summary>
/// The server's settings. As a program it reads them from the command line, the environment or appsettings.json, each
/// under its name here.
/// </summary>
public sealed class ServerOptions
{
    /// <summary>Where the server listens; port 0 takes a free one.</summary>
    public string Address { get; set; } = "http://127.0.0.1:0";

    /// <summary>The database file and the mails that were not sent.</summary>
    public string DataFolder { get; set; } =
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Korvu", "server");

    /// <summary>The connection to a PostgreSQL database, to use in place of the file.</summary>
    public string? PostgreSql { get; set; }

    /// <summary>A Redis server that carries messages between nodes, when players are connected to several.</summary>
    public string? Redis { get; set; }

    /// <summary>How many players may be connected to this node.</summary>
    public int PlayersAtOnce { get; set; } = 10_000;

    /// <summary>Where the tables are.</summary>
    public string ContentFolder { get; set; } = ContentFiles.DefaultFolder;

    /// <summary>Opens the functions that set quests and grant currency. Never for players.</summary>
    public bool DeveloperFunctions { get; set; }

    /// <summary>Lets a developer past the maintenance lock. There is none unless one is set.</summary>
    public string? DeveloperKey { get; set; }

    /// <summary>
    /// The balancers before this server, as addresses or networks with a comma between them. They are believed when they say whom
    /// they speak for.
    /// </summary>
    public string Balancers { get; set; } = "";

    /// <summary>How many connections one network address may have. A player has two or three.</summary>
    public int ConnectionsPerAddress { get; set; } = 500;

    /// <summary>How many sign-ins one network address may try in a minute.</summary>
    public int SignInsPerMinute { get; set; } = 60;

    /// <summary>How many calls a signed-in player may make in a second, over a while.</summary>
    public int CallsPerSecond { get; set; } = 20;

    /// <summary>No match is played to its end in less time than this, so none that was shorter counts as won, unless the loser gave up.</summary>
    public TimeSpan ShortestMatch { get; set; } = TimeSpan.FromSeconds(45);

    /// <summary>How players reach this server from outside, for the links in mails.</summary>
    public string? PublicAddress { get; set; }

    public MailOptions Mail { get; set; } = new();

    internal IPNetwork[] BalancerNetworks => balancers ??= [.. Balancers
        .Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
        .Select(text => IPAddress.TryParse(text, out var address)
            ? new IPNetwork(address, address.GetAddressBytes().Length * 8)
            : IPNetwork.TryParse(text, out var network) ? network : throw new InvalidDataException($"The balancer {text} is no address."))];

    internal bool IsBalancer(IPAddress address) => BalancerNetworks.Any(network => network.Contains(address));

    IPNetwork[]? balancers;
}
