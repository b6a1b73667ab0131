/*
 * Writes real log files into a temporary folder and checks their contents and how many are kept.
 * Each test has its own folder, because xUnit creates a new instance of the class for every test,
 * and Dispose deletes it. Messages reach the file through the static Log class while the object
 * returned by LogFile.Create is not yet disposed.
 */
using Korvu.Engine.Diagnostics;

namespace Korvu.Engine.Tests;

public sealed class LogFileTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("korvu-logs");

    [Fact]
    public void A_log_contains_no_colour_tags_player_ids_or_home_folder_paths()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        // The file is closed at the end of this block, before it is read.
        using (LogFile.Create(folder.FullName, gameVersion: "1.2.3"))
        {
            // The tags must vanish and the id must be replaced by an ellipsis, while the rest of
            // the message stays.
            Log.Info("<color=cyan>Logged in as 2A689E4817F90FC1</color>");
            Log.Error($"'{home}/.local/share/Korvu/preferences.json' is damaged.");
        }

        var text = ReadLog();
        Assert.Contains(" Logged in as …\n", text);
        Assert.Contains(" ERROR '~/.local/share/Korvu/preferences.json' is damaged.\n", text);
    }

    [Fact]
    public void A_log_begins_with_the_version_and_ends_when_the_file_is_closed()
    {
        LogFile.Create(folder.FullName, gameVersion: "1.2.3")!.Dispose();
        // The file must end with the closing line that Dispose wrote, so this message must not
        // reach it.
        Log.Info("This is logged after the file was closed.");

        var text = ReadLog();
        Assert.StartsWith("Korvu 1.2.3, ", text);
        Assert.EndsWith("The game was closed.\n", text);
    }

    [Fact]
    public void Only_the_last_ten_logs_are_kept()
    {
        for (var day = 1; day <= 12; day++)
        {
            var oldLog = Path.Combine(folder.FullName, $"{day}.log");
            File.WriteAllText(oldLog, "");
            // Age is set through the write time, since all files are really created within
            // moments.
            File.SetLastWriteTimeUtc(oldLog, new(2026, 1, day));
        }

        // The new log counts as one of the ten, so nine of the twelve old ones remain: those of
        // days 4 to 12.
        using var newLog = LogFile.Create(folder.FullName, gameVersion: "1.2.3");

        // The name of the new log starts with the year.
        var oldLogNames = folder.GetFiles().Select(file => file.Name).Where(name => !name.StartsWith("20"));
        Assert.Equal(["10.log", "11.log", "12.log", "4.log", "5.log", "6.log", "7.log", "8.log", "9.log"],
            oldLogNames.Order(StringComparer.Ordinal));
    }

    public void Dispose() => folder.Delete(recursive: true);

    /// <summary>
    /// Single also checks that the test has produced exactly one file.
    /// </summary>
    string ReadLog() => File.ReadAllText(Assert.Single(folder.GetFiles()).FullName);
}
