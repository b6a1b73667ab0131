using System.Net;
using Korvu.Records.Content;

namespace Korvu.Server;

/// <summary>
/// Settings of the server. Operators use the names of these properties on the command line and in appsettings.json.
/// </summary>
public sealed class ServerOptions
{
    /// <summary>
    /// The address to listen on. Port 0 selects a free port. Program.cs sets another default for shared servers.
    /// </summary>
    public string Address { get; set; } = "http://127.0.0.1:0";

    public string DataFolder { get; set; } =
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Korvu", "server");

    /// <summary>A connection string. Without it, the server uses SQLite.</summary>
    public string? PostgreSql { get; set; }

    /// <summary>The address of a Redis server, through which players on different servers meet.</summary>
    public string? Redis { get; set; }

    public int PlayersAtOnce { get; set; } = 10_000;

    public string ContentFolder { get; set; } = ContentFiles.DefaultFolder;

    /// <summary>Enables functions that set quests and grant currency.</summary>
    public bool DeveloperFunctions { get; set; }

    /// <summary>A key that lets developers in during maintenance.</summary>
    public string? DeveloperKey { get; set; }

    /// <summary>
    /// The addresses or networks of load balancers, separated by commas. Only these may tell the server a player's
    /// address.
    /// </summary>
    public string Balancers { get; set; } = "";

    public int ConnectionsPerAddress { get; set; } = 500;

    /// <summary>The maximum for each network address.</summary>
    public int SignInsPerMinute { get; set; } = 60;

    /// <summary>The maximum for each player, on average.</summary>
    public int CallsPerSecond { get; set; } = 20;

    /// <summary>A shorter match against the computer does not count as won, because nobody can win so fast.</summary>
    public TimeSpan ShortestMatch { get; set; } = TimeSpan.FromSeconds(45);

    /// <summary>The address of this server in links that it mails to players.</summary>
    public string? PublicAddress { get; set; }

    public MailOptions Mail { get; set; } = new();

    internal IPNetwork[] BalancerNetworks => balancerNetworks ??= [.. Balancers
        .Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
        .Select(balancer => IPAddress.TryParse(balancer, out var address)
            ? new IPNetwork(address, prefixLength: address.GetAddressBytes().Length * 8)
            : IPNetwork.TryParse(balancer, out var network) ? network
            : throw new InvalidDataException($"The balancer {balancer} is no address."))];

    internal bool IsBalancer(IPAddress address) => BalancerNetworks.Any(network => network.Contains(address));

    IPNetwork[]? balancerNetworks;
}
