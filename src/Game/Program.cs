/*
 * Starts the program: the first argument can select a developer command, and without one the game
 * itself starts. The game path first makes sure that it is the only instance, then creates the
 * log, server, world and window in that order, and stays in window.Run until the game ends.
 */
using System.Reflection;
using Korvu.Engine.Audio;
using Korvu.Engine.Storage;
using Korvu.Engine.Windows;
using Korvu.Game.Developer;
using Korvu.Game.Developer.Showroom;
using Korvu.Game.Startup;
using Quorvell.Analytics;
using Quorvell.Privacy;

if (args is ["--help" or "-h" or "help", ..])
    return HelpCommand.Run();
if (args is ["check-content"])
    return CheckContentCommand.Run();

try
{
    if (args is ["card-pages", ..])
        return CardPagesCommand.Run(args[1..]);

    // The character's name is optional; without a third argument selectedName is null.
    if (args is ["cast", var folder, ..])
        return CharacterPicturesCommand.Run(folder, selectedName: args.ElementAtOrDefault(2));
    if (args is ["card-sheet", var sheetFile, var cardAppearance, .. var options])
        return CardSheetCommand.Run(sheetFile, cardAppearance, options);
    if (args is ["card-pictures", var pictureFolder, .. var cardIds])
        return CardPicturesCommand.Run(pictureFolder, cardIds);

    if (args is ["show", .. var showArguments])
        return ShowCommand.Run(showArguments);

    // The link may stand at any position among the arguments; an empty string means that there is
    // none.
    var link = args.FirstOrDefault(argument => argument.StartsWith(SocialsService.linkScheme)) ?? "";
    var logFolder = Path.Combine(DataFolder.Path, "logs");
    // Except on Windows, this restarts the program once to apply the variables.
    EnvironmentVariables.Set(crashReportFolder: logFolder);
    // A second start ends here as a success, before it creates a log file or window.
    if (!SingleInstance.TryStart(link, DataFolder.Path))
        return 0;

    var gameVersion = typeof(EmbeddedServer).Assembly
        .GetCustomAttribute<AssemblyInformationalVersionAttribute>()!.InformationalVersion;
    // The using variables are disposed in reverse order, so the log file closes last, after audio,
    // window and world.
    using var logFile = LogFile.Create(logFolder, gameVersion);
    var serverAddress = EmbeddedServer.GetAddressOrStartAsync(args);
    using var world = new World(Path.Combine(DataFolder.Path, "preferences.json"));
    world.DeepLinks.LaunchLink = link;
    _ = Task.Run(() => LinkPipe.Listen(world, DataFolder.Path));
    Korvu.Game.UI.LocalisationSetup.ConnectTextsTo(world);
    // Consent is passed as a function, so it can be asked again later instead of being fixed at
    // startup.
    AnalyticsManager.Destination = new AnalyticsFile(Path.Combine(DataFolder.Path, "analytics"),
        () => TrackingConsent.IsGranted);
    GameStarter.Start(world, serverAddress);
    _ = Task.Run(LinkRegistration.Register);
    using var window = new GameWindow(world);
    using var audioDevice = new AudioDevice(world.Audio);
    window.Run();
    return 0;
}
catch (Exception error) when (error is NoDisplayException or FileNotFoundException)
{
    // Only these two kinds of error become a short message and exit code 1; others leave the
    // program unhandled.
    Console.Error.WriteLine(error.Message);
    return 1;
}
