// Serves a network: `dotnet run --project src/Server`. README.md lists the settings.
using Korvu.Server;

var options = new ServerOptions { Address = "http://0.0.0.0:5150" };
new ConfigurationBuilder()
    .AddJsonFile(Path.GetFullPath("appsettings.json"), optional: true)
    .AddEnvironmentVariables("KORVU_")
    .AddCommandLine(args)
    .Build()
    .Bind(options);

await using var server = await GameServer.StartAsync(options);
Console.WriteLine($"Korvu's server listens on {server.Address}. Ctrl+C ends it.");
await server.WaitForShutdownAsync();
