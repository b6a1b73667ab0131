using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Korvu.Server;

/// <summary>The address of the running server. It is known once the server listens.</summary>
public sealed class ServerAddress(ServerOptions options)
{
    /// <summary>
    /// The address for this machine or, if the server accepts connections from others, for the local network.
    /// </summary>
    public string Local { get; private set; } = options.Address;

    public string Public => (options.PublicAddress ?? Local).TrimEnd('/');

    internal void Set(string listening)
    {
        var uri = new UriBuilder(listening);
        if (IPAddress.TryParse(uri.Host.Trim('[', ']'), out var address)
            && (address.Equals(IPAddress.Any) || address.Equals(IPAddress.IPv6Any)))
            uri.Host = OwnAddress().ToString();
        Local = uri.Uri.GetLeftPart(UriPartial.Authority);
    }

    static IPAddress OwnAddress() => NetworkInterface.GetAllNetworkInterfaces()
        .Where(network => network.OperationalStatus == OperationalStatus.Up
            && network.NetworkInterfaceType != NetworkInterfaceType.Loopback)
        .SelectMany(network => network.GetIPProperties().UnicastAddresses)
        .Select(address => address.Address)
        .FirstOrDefault(address => address.AddressFamily == AddressFamily.InterNetwork) ?? IPAddress.Loopback;
}
