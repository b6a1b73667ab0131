using System.Net;
using System.Net.Sockets;

namespace Korvu.Server.Web;

/// <summary>
/// Finds the address for which connections and calls are counted. All IPv6 addresses of a household count as one.
/// </summary>
public static class ClientNetwork
{
    const int HouseholdPrefixBytes = 8;

    public static IPAddress GetNetworkAddress(IPAddress? address)
    {
        if (address is not { AddressFamily: AddressFamily.InterNetworkV6 })
            return address ?? IPAddress.None;
        if (address.IsIPv4MappedToIPv6)
            return address.MapToIPv4();
        var bytes = address.GetAddressBytes();
        bytes.AsSpan(HouseholdPrefixBytes).Clear();
        return new IPAddress(bytes);
    }
}
