// Runs a shared server. README.md lists the settings.
using System.Data.Common;
using Korvu.Server;

var options = new ServerOptions { Address = "http://0.0.0.0:5150" };
// Later sources win: the command line overrides the environment variables, and those override the
// JSON file. The address above remains if none of them sets one.
new ConfigurationBuilder()
    .AddJsonFile(Path.GetFullPath("appsettings.json"), optional: true)
    .AddEnvironmentVariables("KORVU_")
    .AddCommandLine(args)
    .Build()
    .Bind(options);

try
{
    await using var server = await GameServer.StartAsync(options);
    Console.WriteLine($"Korvu's server listens on {server.Address}. Ctrl+C ends it.");
    await server.WaitForShutdownAsync();
    return 0;
}
catch (Exception error)
    when (error is InvalidDataException or IOException or UnauthorizedAccessException or DbException)
{
    // For these errors the message is enough; others stay uncaught and end the process.
    Console.Error.WriteLine(error.Message);
    return 1;
}
