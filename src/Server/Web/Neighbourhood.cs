using System.Net;
using System.Net.Sockets;

namespace Korvu.Server.Web;

/// <summary>Whom a limit for an address is for: one address of the old kind, or all those that a household has of the new.</summary>
public static class Neighbourhood
{
    const int HouseholdBytes = 8;

    public static IPAddress Of(IPAddress? address)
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
