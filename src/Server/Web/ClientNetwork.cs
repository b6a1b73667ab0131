using System.Net;
using System.Net.Sockets;

namespace Korvu.Server.Web;

/// <summary>
/// The address to which a limit applies: a single IPv4 address, or the whole IPv6 network of a household.
/// </summary>
public static class ClientNetwork
{
    const int HouseholdBytes = 8;

    public static IPAddress FromAddress(IPAddress? address)
    {
        if (address is not { AddressFamily: AddressFamily.InterNetworkV6 })
            return address ?? IPAddress.None;
        if (address.IsIPv4MappedToIPv6)
            return address.MapToIPv4();
        var bytes = address.GetAddressBytes();
        bytes.AsSpan(HouseholdBytes).Clear();
        return new IPAddress(bytes);
    }
}
