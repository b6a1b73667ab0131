/*
 * Replaces a request's remote address with the one from X-Forwarded-For when it arrives from a
 * configured balancer network; without such networks no middleware is added and the socket's
 * address stands.
 */
using Microsoft.AspNetCore.HttpOverrides;

namespace Korvu.Server.Web;

/// <summary>Reads the addresses of players from the headers of trusted load balancers.</summary>
public static class BalancerExtensions
{
    public static void UseBalancerHeaders(this WebApplication app, ServerOptions options)
    {
        if (options.BalancerNetworks.Length == 0)
            return;
        var headerOptions = new ForwardedHeadersOptions
        {
            ForwardedHeaders = ForwardedHeaders.XForwardedFor, ForwardLimit = null,
        };
        // The framework trusts loopback by default; clearing both lists leaves the configured
        // networks as the sole source of forwarded addresses.
        headerOptions.KnownIPNetworks.Clear();
        headerOptions.KnownProxies.Clear();
        foreach (var network in options.BalancerNetworks)
            headerOptions.KnownIPNetworks.Add(network);
        app.UseForwardedHeaders(headerOptions);
    }
}
