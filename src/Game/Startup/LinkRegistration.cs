using System.Diagnostics;

namespace Korvu.Game.Startup;

/// <summary>
/// Makes Linux desktops open `korvu://` links with the game, by writing a file to the user's applications folder. On
/// other systems, an installer has to register the links.
/// </summary>
static class LinkRegistration
{
    const string FileName = "korvu-links.desktop";

    public static void Register()
    {
        if (!OperatingSystem.IsLinux() || Quorvell.GameFramework.BuildKind.IsDevelopment
            || System.Environment.GetEnvironmentVariable("KORVU_DATA") is { Length: > 0 })
            return;
        try
        {
            var applicationsFolder = Path.Combine(System.Environment.GetFolderPath(
                System.Environment.SpecialFolder.LocalApplicationData,
                System.Environment.SpecialFolderOption.DoNotVerify), "applications");
            if (WriteIfChanged(applicationsFolder, System.Environment.ProcessPath!,
                typeof(LinkRegistration).Assembly.Location))
                Process.Start(new ProcessStartInfo("xdg-mime",
                    ["default", FileName, "x-scheme-handler/korvu"])
                { RedirectStandardError = true })?.Dispose();
        }
        catch (Exception error)
            when (error is IOException or UnauthorizedAccessException or System.ComponentModel.Win32Exception)
        {
            Log.Info($"Links to the game will not open it: {error.Message}");
        }
    }

    /// <summary>
    /// Writes the file if it is missing or refers to another program. Returns whether it was written.
    /// </summary>
    internal static bool WriteIfChanged(string folder, string program, string assembly)
    {
        // If the game was started through `dotnet`, the link must start it in the same way.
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

    // Backslashes are escaped twice: once for the file format and once for the quoted path. A single % would start a
    // placeholder.
    static string Quote(string path) =>
        '"' + path.Replace(@"\", @"\\\\").Replace("\"", "\\\\\"").Replace("$", @"\\$").Replace("`", @"\\`")
            .Replace("%", "%%") + '"';
}
