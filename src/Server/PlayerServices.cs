/*
 * Wires up the server in two steps: AddPlayerServices fills the dependency injection container,
 * and UsePlayerServices then puts request handling into the pipeline of the built app. The
 * services registered here directly are singletons, so one instance of each store and rule class
 * is shared by concurrent requests. Calls from the game go to one CallRouter, which gathers the
 * cloud functions and the account, player, shop and friend calls.
 */
using Korvu.Records.Content;
using Korvu.Server.Accounts;
using Korvu.Server.Content;
using Korvu.Server.Economy;
using Korvu.Server.Functions;
using Korvu.Server.Matches;
using Korvu.Server.Players;
using Korvu.Server.Social;
using Korvu.Server.Storage;
using Korvu.Server.Web;

namespace Korvu.Server;

/// <summary>Registers the services for accounts, player data, the shop, friends and match results.</summary>
public static class PlayerServices
{
    public static void AddPlayerServices(this IServiceCollection services)
    {
        // The system clock is passed by name because TimeProvider is mapped to DatabaseTime below.
        // Asking the container for it here would make DatabaseTime depend on itself.
        services.AddSingleton(provider =>
            new DatabaseTime(provider.GetRequiredService<Database>(), TimeProvider.System));
        services.AddSingleton<TimeProvider>(provider => provider.GetRequiredService<DatabaseTime>());
        // Hands the host the existing singleton. AddHostedService with only a type would create a
        // second instance, and the one that other services use would never be started.
        services.AddHostedService(provider => provider.GetRequiredService<DatabaseTime>());
        services.AddSingleton(Random.Shared);
        services.AddSingleton<Housekeeping>();
        services.AddHostedService(provider => provider.GetRequiredService<Housekeeping>());
        services.AddHealthChecks().AddCheck<DatabaseHealth>("database");
        services.AddSingleton<ServerAddress>();
        services.AddSingleton<RateLimits>();

        services.AddSingleton<Sessions>();
        services.AddSingleton<Passwords>();
        services.AddSingleton<MailSender>();
        services.AddHostedService(provider => provider.GetRequiredService<MailSender>());
        services.AddSingleton<AccountStore>();
        services.AddSingleton<PasswordRecovery>();
        services.AddHostedService(provider => provider.GetRequiredService<PasswordRecovery>());

        services.AddSingleton(provider =>
        {
            // The default folder uses the shared GameTables.Shipped, and any other folder gets
            // tables of its own.
            var folder = provider.GetRequiredService<ServerOptions>().ContentFolder;
            return folder == ContentFiles.DefaultFolder ? GameTables.Shipped : new GameTables(new ContentFiles(folder));
        });
        services.AddSingleton(provider => new ServerOnlyContent(
            provider.GetRequiredService<ServerOptions>().ContentFolder,
            provider.GetRequiredService<ILogger<ServerOnlyContent>>()));
        services.AddSingleton<ContentLookup>();
        services.AddSingleton<NewPlayerSetup>();
        services.AddSingleton<PlayerStore>();
        services.AddSingleton<Rewards>();
        services.AddSingleton<MatchChests>();
        services.AddSingleton<Experience>();
        services.AddSingleton<QuestBoard>();
        services.AddSingleton<Shop>();

        services.AddSingleton<Inbox>();
        services.AddSingleton<Presence>();
        services.AddSingleton<FriendStore>();
        services.AddSingleton<GameRules>();
        services.AddSingleton<MatchRecord>();
        services.AddSingleton<MatchStore>();
        services.AddSingleton<MatchResults>();
        services.AddSingleton<OwnershipCheck>();
        services.AddSingleton<EventValidator>();
        services.AddCloudFunctions();
        services.AddSingleton(provider =>
        {
            // Runs once, when the router is first requested. The calls are mapped before it is
            // returned, so no request meets a half-filled router.
            var calls = new CallRouter(provider.GetRequiredService<CloudFunctions>());
            calls.MapAccountCalls(provider);
            calls.MapPlayerCalls(provider);
            calls.MapShop(provider);
            calls.MapFriends(provider);
            return calls;
        });
    }

    public static void UsePlayerServices(this WebApplication app)
    {
        // The order matters: the router sees a request first, and the recovery page and the
        // endpoints get it only if the router calls next. Without the explicit UseRouting below,
        // WebApplication would match routes before all of this.
        app.Use((http, next) => http.RequestServices.GetRequiredService<CallRouter>().HandleAsync(http, next));
        app.UsePasswordRecoveryPage();
        app.UseRouting();
    }
}
