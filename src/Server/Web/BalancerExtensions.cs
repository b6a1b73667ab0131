using Microsoft.AspNetCore.HttpOverrides;

namespace Korvu.Server.Web;

/// <summary>Takes players' addresses from the balancers that are trusted, so that not all of them share one limit.</summary>
public static class BalancerExtensions
{
    public static void UseBalancers(this WebApplication app, ServerOptions options)
    {
        if (options.BalancerNetworks.Length == 0)
            return;
        var headers = new ForwardedHeadersOptions { ForwardedHeaders = ForwardedHeaders.XForwardedFor, ForwardLimit = null };
        headers.KnownIPNetworks.Clear();
        headers.KnownProxies.Clear();
        foreach (var network in options.BalancerNetworks)
            headers.KnownIPNetworks.Add(network);
        app.UseForwardedHeaders(headers);
    }
}
