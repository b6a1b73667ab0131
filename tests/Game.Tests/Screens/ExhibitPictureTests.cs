using System.Diagnostics;
using Korvu.Game.Showroom;

namespace Korvu.Game.Tests.Screens;

/// <summary>Saves a picture of everything that can be opened alone. A process of its own does it, so that one that crashes names itself.</summary>
public sealed class ExhibitPictureTests
{
    [Fact]
    public async Task Everything_opens_alone()
    {
        var folder = Path.Combine(AppContext.BaseDirectory, "pictures", "exhibits");
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
        using var show = Process.Start(new ProcessStartInfo("dotnet", [typeof(Exhibits).Assembly.Location, "show", "all", folder])
        {
            RedirectStandardError = true, RedirectStandardOutput = true,
        })!;
        var errors = show.StandardError.ReadToEndAsync();
        await show.StandardOutput.ReadToEndAsync();
        await show.WaitForExitAsync();
        var missing = Exhibits.All.Keys.Where(name => !File.Exists(Path.Combine(folder, name + "-Hindi.png")));
        Assert.True(show.ExitCode == 0, $"{missing.FirstOrDefault()} does not open: {await errors}");
    }
}
