/*
 * Checks the registration of links on the desktop and the pipe through which a second start
 * reaches the running game. Registration is tested by writing to a temporary folder. In the pipe
 * tests, a world listens on a folder while the test acts as the second process, and frames must be
 * run before the world shows any effect. Since listener and sender work at the same time, sending
 * is retried for up to a minute.
 */
using System.Diagnostics;
using Korvu.Game.Startup;

namespace Korvu.Game.Tests.Startup;

public class LinkPipeTests
{
    [Fact]
    public void Links_are_registered_again_only_if_the_games_path_has_changed()
    {
        var folder = Directory.CreateTempSubdirectory("korvu-links-").FullName;
        Assert.True(LinkRegistration.WriteDesktopFileIfChanged(folder, "/usr/bin/dotnet",
            "/home/Ann's games/Korvu.dll"));
        Assert.False(LinkRegistration.WriteDesktopFileIfChanged(folder, "/usr/bin/dotnet",
            "/home/Ann's games/Korvu.dll"));
        // Another path makes the existing registration outdated, so it is written again.
        Assert.True(LinkRegistration.WriteDesktopFileIfChanged(folder, "/opt/Korvu", ""));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Special_characters_in_the_games_path_are_escaped_in_the_registration()
    {
        var folder = Directory.CreateTempSubdirectory("korvu-links-").FullName;
        LinkRegistration.WriteDesktopFileIfChanged(folder, "/opt/100% $fun/Korvu", "");
        // In a desktop file a percent sign starts a code such as %u, so a literal one is doubled.
        // The dollar sign needs a backslash, which is itself escaped by a second one.
        Assert.Contains("""Exec="/opt/100%% \\$fun/Korvu" %u""",
            File.ReadAllText(Directory.EnumerateFiles(folder).Single()));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_second_start_brings_the_running_game_to_the_front()
    {
        var folder = Directory.CreateTempSubdirectory("korvu-data-").FullName;
        using var world = new World();
        // Nobody listens on the new folder yet, so this start counts as the first.
        Assert.True(SingleInstance.TryStart(link: "", folder));
        _ = LinkPipe.Listen(world, folder);
        // Try again if the running game does not answer in time, because TryStart returns true in this case as well.
        Assert.True(SpinWait.SpinUntil(() => !SingleInstance.TryStart(link: "", folder),
            TimeSpan.FromMinutes(1)));
        Assert.True(SpinWait.SpinUntil(() =>
        {
            world.RunFrame(0);
            return world.Screen.ShouldComeToFront;
        }, TimeSpan.FromMinutes(1)));
    }

    [Fact]
    public void A_link_can_be_sent_only_to_a_running_game()
    {
        var folder = Path.Combine(Path.GetTempPath(), Guid.NewGuid().ToString());
        // The folder name is random, so no game can be listening there.
        Assert.False(LinkPipe.TrySend("korvu://nobody", folder));

        using var world = new World();
        var receivedLinks = new List<string>();
        world.DeepLinks.Opened += receivedLinks.Add;
        _ = LinkPipe.Listen(world, folder);
        foreach (var link in new[] { "korvu://friend-request?one", "korvu://friend-request?two" })
        {
            Assert.True(SpinWait.SpinUntil(() => LinkPipe.TrySend(link, folder), TimeSpan.FromMinutes(1)));
            // Frames are run until the link arrives or 60 seconds have passed. After a timeout the
            // comparison below fails.
            for (var clock = Stopwatch.StartNew(); receivedLinks.LastOrDefault() != link
                && clock.Elapsed.TotalSeconds < 60; Thread.Sleep(1))
                world.RunFrame(0);
            Assert.Equal(link, receivedLinks.Last());
        }
    }
}
