/*
 * Writes a desktop entry for the korvu scheme into the user's applications folder and makes it the
 * default handler through xdg-mime. Register decides whether this run may do so at all.
 * WriteDesktopFileIfChanged returns true only after writing the file, so xdg-mime does not run at
 * a start where nothing has changed.
 */
using System.Diagnostics;

namespace Korvu.Game.Startup;

/// <summary>Makes Linux open <c>korvu://</c> links with the game.</summary>
static class LinkRegistration
{
    const string FileName = "korvu-links.desktop";

    public static void Register()
    {
        // An empty KORVU_DATA counts as not set.
        if (!OperatingSystem.IsLinux() || Quorvell.GameFramework.BuildKind.IsDevelopment
            || System.Environment.GetEnvironmentVariable("KORVU_DATA") is { Length: > 0 })
            return;
        try
        {
            // With DoNotVerify, the path comes back even if the folder does not exist yet. The
            // default option would return an empty string, and the file would end up relative to
            // the working directory.
            var applicationsFolder = Path.Combine(System.Environment.GetFolderPath(
                System.Environment.SpecialFolder.LocalApplicationData,
                System.Environment.SpecialFolderOption.DoNotVerify), "applications");
            if (WriteDesktopFileIfChanged(applicationsFolder, System.Environment.ProcessPath!,
                typeof(LinkRegistration).Assembly.Location))
                Process.Start(new ProcessStartInfo("xdg-mime",
                    ["default", FileName, "x-scheme-handler/korvu"])
                { RedirectStandardError = true })?.Dispose();
        }
        catch (Exception error)
            when (error is IOException or UnauthorizedAccessException or System.ComponentModel.Win32Exception)
        {
            // Process.Start throws a Win32Exception if xdg-mime is not installed. The game starts
            // anyway.
            Log.Info($"Links to the game will not open it: {error.Message}");
        }
    }

    internal static bool WriteDesktopFileIfChanged(string folder, string programPath, string assemblyPath)
    {
        // If the game was started through `dotnet`, the link must start it in the same way.
        var command = Path.GetFileNameWithoutExtension(programPath) == "dotnet"
            ? $"{Quote(programPath)} {Quote(assemblyPath)}" : Quote(programPath);
        var content = $"""
            [Desktop Entry]
            Type=Application
            Name=Korvu
            Exec={command} %u
            NoDisplay=true
            MimeType=x-scheme-handler/korvu;

            """;
        var filePath = Path.Combine(folder, FileName);
        // Comparing the whole text also notices a moved game, because its path is in the Exec
        // line.
        if (File.Exists(filePath) && File.ReadAllText(filePath) == content)
            return false;
        Directory.CreateDirectory(folder);
        File.WriteAllText(filePath, content);
        return true;
    }

    // Desktop files unescape a path twice, so one backslash becomes four. A single % would start a placeholder.
    static string Quote(string path) =>
        '"' + path.Replace(@"\", @"\\\\").Replace("\"", "\\\\\"").Replace("$", @"\\$").Replace("`", @"\\`")
            .Replace("%", "%%") + '"';
}
