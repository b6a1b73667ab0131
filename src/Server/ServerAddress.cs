using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Korvu.Server;

/// <summary>The address of the running server. It is only known after the server has started.</summary>
public sealed class ServerAddress(ServerOptions options)
{
    /// <summary>
    /// The address in the local network. If the server accepts no connections from other machines, the address only
    /// works on this one.
    /// </summary>
    public string Local { get; private set; } = options.Address;

    public string Public => (options.PublicAddress ?? Local).TrimEnd('/');

    internal void Set(string listeningAddress)
    {
        var uri = new UriBuilder(listeningAddress);
        if (IPAddress.TryParse(uri.Host.Trim('[', ']'), out var address)
            && (address.Equals(IPAddress.Any) || address.Equals(IPAddress.IPv6Any)))
            uri.Host = FindNetworkAddress().ToString();
        Local = uri.Uri.GetLeftPart(UriPartial.Authority);
    }

    static IPAddress FindNetworkAddress() => NetworkInterface.GetAllNetworkInterfaces()
        .Where(network => network.OperationalStatus == OperationalStatus.Up
            && network.NetworkInterfaceType != NetworkInterfaceType.Loopback)
        .SelectMany(network => network.GetIPProperties().UnicastAddresses)
        .Select(address => address.Address)
        .FirstOrDefault(address => address.AddressFamily == AddressFamily.InterNetwork) ?? IPAddress.Loopback;
}
