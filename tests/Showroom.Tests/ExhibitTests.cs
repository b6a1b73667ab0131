using System.Diagnostics;
using Korvu.Game.Developer.Showroom;

namespace Korvu.Showroom.Tests;

/// <summary>An exhibit is a screen, a widget or a whole game that a developer can open directly by its name.</summary>
public sealed class ExhibitTests
{
    const int GroupCount = 4;

    [Fact]
    public async Task Every_exhibit_opens_in_every_language()
    {
        var nameGroups = Exhibits.Names.Except(Exhibits.WholeGameExhibitNames).Select((name, index) => (name, index))
            .GroupBy(item => item.index % GroupCount, item => item.name);
        var errors = string.Concat(await Task.WhenAll(
            nameGroups.Select(names => OpenInNewProcessAsync([.. names])).Append(OpenWholeGameExhibitsAsync())));
        Assert.True(errors.Length == 0, errors);
    }

    static async Task<string> OpenWholeGameExhibitsAsync()
    {
        var errors = "";
        // An exhibit that runs the whole game would affect the next exhibits in the same process.
        foreach (var name in Exhibits.WholeGameExhibitNames)
            errors += await OpenInNewProcessAsync([name]);
        return errors;
    }

    static async Task<string> OpenInNewProcessAsync(string[] names)
    {
        using var process =
            Process.Start(new ProcessStartInfo("dotnet",
                [typeof(Exhibits).Assembly.Location, "show", "languages",
                    Path.Combine(AppContext.BaseDirectory, "pictures"), .. names])
            {
                RedirectStandardError = true, RedirectStandardOutput = true,
            })!;
        var errorOutput = process.StandardError.ReadToEndAsync();
        await process.StandardOutput.ReadToEndAsync();
        await process.WaitForExitAsync();
        return process.ExitCode == 0 ? "" : $"One of {string.Join(", ", names)} does not open: {await errorOutput}";
    }
}
