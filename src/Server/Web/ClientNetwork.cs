using System.Net;
using System.Net.Sockets;

namespace Korvu.Server.Web;

/// <summary>Gives all IPv6 addresses of a household the same address, so that limits apply to all together.</summary>
public static class ClientNetwork
{
    const int HouseholdPrefixByteCount = 8;

    public static IPAddress GetAddressForLimits(IPAddress? address)
    {
        if (address is not { AddressFamily: AddressFamily.InterNetworkV6 })
            return address ?? IPAddress.None;
        if (address.IsIPv4MappedToIPv6)
            return address.MapToIPv4();
        var bytes = address.GetAddressBytes();
        bytes.AsSpan(HouseholdPrefixByteCount).Clear();
        return new IPAddress(bytes);
    }
}
