/*
 * Holds the address under which others reach the server. It starts with the configured address
 * until Set replaces it with the one the server listens on.
 */
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Korvu.Server;

/// <summary>The server's address, which may only be read after the server has started.</summary>
public sealed class ServerAddress(ServerOptions options)
{
    public string LocalNetworkAddress { get; private set; } = options.Address;

    /// <summary>
    /// A configured public address takes precedence over the local one.
    /// </summary>
    public string PublicAddress => (options.PublicAddress ?? LocalNetworkAddress).TrimEnd('/');

    /// <summary>
    /// A wildcard host cannot be used by clients, so a local IP address replaces it, while scheme
    /// and port stay. The host of an IPv6 address has brackets, which must go before parsing.
    /// </summary>
    internal void Set(string listeningAddress)
    {
        var uriBuilder = new UriBuilder(listeningAddress);
        if (IPAddress.TryParse(uriBuilder.Host.Trim('[', ']'), out var address)
            && (address.Equals(IPAddress.Any) || address.Equals(IPAddress.IPv6Any)))
            uriBuilder.Host = FindLocalIPAddress().ToString();
        LocalNetworkAddress = uriBuilder.Uri.GetLeftPart(UriPartial.Authority);
    }

    /// <summary>
    /// Takes the first IPv4 address of an active network, or loopback if there is none.
    /// </summary>
    static IPAddress FindLocalIPAddress() => NetworkInterface.GetAllNetworkInterfaces()
        .Where(network => network.OperationalStatus == OperationalStatus.Up
            && network.NetworkInterfaceType != NetworkInterfaceType.Loopback)
        .SelectMany(network => network.GetIPProperties().UnicastAddresses)
        .Select(unicast => unicast.Address)
        .FirstOrDefault(address => address.AddressFamily == AddressFamily.InterNetwork) ?? IPAddress.Loopback;
}
