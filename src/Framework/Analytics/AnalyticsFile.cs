/*
 * Appends analytics events and user properties to a text file, provided that consent is given at
 * the time of each write. Once the file has reached its maximum size, the next write first renames
 * it and starts a new one.
 */
using System.Text.Json;

namespace Quorvell.Analytics;

/// <summary>Saves events on this machine, with one JSON object per line.</summary>
public sealed class AnalyticsFile(string folder, Func<bool> hasConsent,
    long maxBytesPerFile = 1 << 20, int maxFileCount = 3)
{
    public string Path { get; } = System.IO.Path.Combine(folder, "events.jsonl");

    public void LogEvent(string name, IReadOnlyDictionary<string, object> parameters) =>
        Write(new { time = DateTime.UtcNow, name, parameters });

    public void SetUserProperty(string name, string value) =>
        Write(new { time = DateTime.UtcNow, userProperty = name, value });

    /// <summary>
    /// The property names of the anonymous entry become the JSON keys, so renaming them changes the
    /// file format.
    /// </summary>
    void Write(object entry)
    {
        if (!hasConsent())
            return;
        Directory.CreateDirectory(folder);
        // The size is checked before appending, so a file can exceed the limit by part of one
        // entry.
        if (File.Exists(Path) && new FileInfo(Path).Length >= maxBytesPerFile)
            RotateFiles();
        File.AppendAllText(Path, JsonSerializer.Serialize(entry) + "\n");
    }

    void RotateFiles()
    {
        // Goes from old to new, so that each file is moved before its name is reused. With three
        // files, events.1.jsonl replaces events.2.jsonl, then events.jsonl becomes events.1.jsonl.
        for (var age = maxFileCount - 1; age > 0; age--)
            if (File.Exists(GetPath(age - 1)))
                File.Move(GetPath(age - 1), GetPath(age), overwrite: true);
    }

    string GetPath(int age) => age == 0 ? Path : System.IO.Path.ChangeExtension(Path, $"{age}.jsonl");
}
