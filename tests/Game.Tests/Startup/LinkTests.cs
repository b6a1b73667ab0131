/*
 * Checks that links are registered with the desktop when needed and that a second start hands its
 * request to the running game. The registration tests write to a temporary folder and read the
 * result. The others start a listener for a world, send to it through the same folder and then let
 * RunUntil play frames until the world reacts. Each test has its own folder, so they don't reach
 * each other's listeners.
 */
using Korvu.Game.Startup;

namespace Korvu.Game.Tests.Startup;

public class LinkTests
{
    [Fact]
    public void Links_are_registered_again_only_if_the_games_path_has_changed()
    {
        var folder = Directory.CreateTempSubdirectory("korvu-links-").FullName;
        Assert.True(LinkRegistration.WriteDesktopFileIfChanged(folder, "/usr/bin/dotnet",
            "/home/Ann's games/Korvu.dll"));
        Assert.False(LinkRegistration.WriteDesktopFileIfChanged(folder, "/usr/bin/dotnet",
            "/home/Ann's games/Korvu.dll"));
        // A new program path must cause a new write, even though a registration already exists.
        Assert.True(LinkRegistration.WriteDesktopFileIfChanged(folder, "/opt/Korvu", ""));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Special_characters_in_the_games_path_are_escaped_in_the_registration()
    {
        var folder = Directory.CreateTempSubdirectory("korvu-links-").FullName;
        LinkRegistration.WriteDesktopFileIfChanged(folder, "/opt/100% $fun/Korvu", "");
        // Doubling the percent sign keeps it apart from the %u at the end, which stands for the
        // link.
        Assert.Contains("""Exec="/opt/100%% \\$fun/Korvu" %u""",
            File.ReadAllText(Directory.EnumerateFiles(folder).Single()));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_second_start_brings_the_running_game_to_the_front()
    {
        var folder = Directory.CreateTempSubdirectory("korvu-data-").FullName;
        using var world = new World();
        Assert.True(SingleInstance.TryStart(link: "", folder));
        _ = LinkPipe.Listen(world, folder);
        // Now a listener exists, so the second start must give way and return false.
        Assert.False(SingleInstance.TryStart(link: "", folder));
        RunUntil(world, () => world.Screen.ShouldComeToFront);
    }

    [Fact]
    public void A_link_can_be_sent_only_to_a_running_game()
    {
        var folder = Path.Combine(Path.GetTempPath(), Guid.NewGuid().ToString());
        Assert.False(LinkPipe.TrySend("korvu://nobody", folder));

        using var world = new World();
        var receivedLinks = new List<string>();
        world.DeepLinks.Opened += receivedLinks.Add;
        _ = LinkPipe.Listen(world, folder);
        foreach (var link in new[] { "korvu://friend-request?one", "korvu://friend-request?two" })
        {
            Assert.True(LinkPipe.TrySend(link, folder));
            // Waiting for each link before sending the next also checks that one listener accepts
            // several in a row.
            RunUntil(world, () => receivedLinks.LastOrDefault() == link);
        }
    }

    /// <summary>
    /// Runs a frame before each check, because the world handles requests only in its frames. They
    /// last zero seconds, so no game time passes. The test fails after a minute.
    /// </summary>
    static void RunUntil(World world, Func<bool> isDone) =>
        Assert.True(SpinWait.SpinUntil(() =>
        {
            world.RunFrame(0);
            return isDone();
        }, TimeSpan.FromMinutes(1)));
}
