using Korvu.Records.Content;

namespace Korvu.Server.Content;

/// <summary>
/// A table with a single row. It is read again when its file changes, for example to announce maintenance while the
/// server runs.
/// </summary>
public sealed class ReloadedRow<T> where T : new()
{
    readonly string folder;
    readonly string relativePath;
    readonly ILogger log;
    volatile Reading last;

    public ReloadedRow(string contentFolder, string name, ILogger log)
    {
        (folder, relativePath, this.log) = (contentFolder, $"server/{name}.json", log);
        last = Read();
        if (last.Faults.Count > 0)
            throw new InvalidDataException(string.Join(Environment.NewLine, last.Faults));
    }

    public T Value
    {
        get
        {
            if (FileTime == last.FileTime)
                return last.Value;
            var reading = Read();
            foreach (var fault in reading.Faults)
                log.LogError("{Fault} What was there before still holds.", fault);
            last = reading.Faults.Count == 0 ? reading : last with { FileTime = reading.FileTime };
            return last.Value;
        }
    }

    DateTime FileTime => File.GetLastWriteTimeUtc(Path.Combine(folder, relativePath));

    Reading Read()
    {
        var faults = new List<ContentFault>();
        var fileTime = FileTime;
        var rows = TableFile.Read<T>(Path.Combine(folder, relativePath), relativePath, faults.Add);
        return new Reading(fileTime, rows.Count > 0 ? rows[0].Value : new T(), faults);
    }

    sealed record Reading(DateTime FileTime, T Value, List<ContentFault> Faults);
}
