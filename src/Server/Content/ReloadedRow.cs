/*
 * Serves one record from a JSON file and picks up edits while the server runs. The constructor
 * reads the file and throws on faults. After that, each access to Value compares the file's write
 * time with that of the last reading, and reads again only if they differ. If the new content has
 * faults, they are logged and the earlier value stays in use.
 */
using Korvu.Records.Content;

namespace Korvu.Server.Content;

/// <summary>The only row of a table, which is read again when the table's file changes.</summary>
public sealed class ReloadedRow<T> where T : new()
{
    readonly string folder;
    readonly string relativePath;
    readonly ILogger log;
    /// <summary>
    /// Replaced as a whole; volatile makes a reading stored by one thread visible to the others.
    /// </summary>
    volatile Reading readingInUse;

    public ReloadedRow(string contentFolder, string name, ILogger log)
    {
        (folder, relativePath, this.log) = (contentFolder, $"server/{name}.json", log);
        readingInUse = Read();
        if (readingInUse.Faults.Count > 0)
            throw new InvalidDataException(string.Join(Environment.NewLine, readingInUse.Faults));
    }

    public T Value
    {
        get
        {
            if (LastWriteTime == readingInUse.LastWriteTime)
                return readingInUse.Value;
            var reading = Read();
            foreach (var fault in reading.Faults)
                log.LogError("{Fault} What was there before still holds.", fault);
            // A faulty file is not read again until it changes.
            readingInUse = reading.Faults.Count == 0 ? reading
                : readingInUse with { LastWriteTime = reading.LastWriteTime };
            return readingInUse.Value;
        }
    }

    DateTime LastWriteTime => File.GetLastWriteTimeUtc(Path.Combine(folder, relativePath));

    Reading Read()
    {
        var faults = new List<ContentFault>();
        // Taken before the content, so an edit during the read leaves an older time here and
        // causes another read at the next access.
        var lastWriteTime = LastWriteTime;
        var rows = TableFile.Read<T>(Path.Combine(folder, relativePath), relativePath, faults.Add);
        return new Reading(lastWriteTime, rows.Count > 0 ? rows[0].Value : new T(), faults);
    }

    sealed record Reading(DateTime LastWriteTime, T Value, List<ContentFault> Faults);
}
