using System.Diagnostics;

namespace Korvu.Game.Startup;

/// <summary>
/// Tells a Linux desktop which program opens links to the game: one small file in the player's own folder of
/// applications, written anew only when the game has moved. Other systems learn it from what installs the game.
/// </summary>
static class LinkRegistration
{
    const string FileName = "korvu-links.desktop";

    /// <summary>
    /// Where the game runs for a player, not for somebody who tries it out with other data or builds it.
    /// </summary>
    public static void Register()
    {
        if (!OperatingSystem.IsLinux() || Quorvell.GameFramework.BuildKind.IsDevelopment
            || System.Environment.GetEnvironmentVariable("KORVU_DATA") is { Length: > 0 })
            return;
        try
        {
            var data = System.Environment.GetFolderPath(System.Environment.SpecialFolder.LocalApplicationData,
                System.Environment.SpecialFolderOption.DoNotVerify);
            if (Write(Path.Combine(data, "applications"), System.Environment.ProcessPath!,
                typeof(LinkRegistration).Assembly.Location))
                Process.Start(new ProcessStartInfo("xdg-mime",
                    ["default", FileName, "x-scheme-handler/korvu"])
                { RedirectStandardError = true })?.Dispose();
        }
        catch (Exception error)
            when (error is IOException or UnauthorizedAccessException or System.ComponentModel.Win32Exception)
        {
            // Without it, links are handed to the game by hand.
            Log.Info($"Links to the game will not open it: {error.Message}");
        }
    }

    /// <summary>Writes the file where it is missing or names another game, and answers whether it did.</summary>
    internal static bool Write(string folder, string program, string assembly)
    {
        // Started through the runtime, the program is that, and the game its first argument.
        var command = Path.GetFileNameWithoutExtension(program) == "dotnet"
            ? $"{Quote(program)} {Quote(assembly)}" : Quote(program);
        var text = $"""
            [Desktop Entry]
            Type=Application
            Name=Korvu
            Exec={command} %u
            NoDisplay=true
            MimeType=x-scheme-handler/korvu;

            """;
        var file = Path.Combine(folder, FileName);
        if (File.Exists(file) && File.ReadAllText(file) == text)
            return false;
        Directory.CreateDirectory(folder);
        File.WriteAllText(file, text);
        return true;
    }

    // A backslash counts twice: once for the file, once for the quoted word in it. A lone % would begin a field.
    static string Quote(string path) =>
        '"' + path.Replace(@"\", @"\\\\").Replace("\"", "\\\\\"").Replace("$", @"\\$").Replace("`", @"\\`")
            .Replace("%", "%%") + '"';
}
