using System.Diagnostics;
using Korvu.Records.Content;

namespace Korvu.Benchmarks;

/// <summary>
/// Loads all tables and texts. The first time is what a player waits for, because the code must be compiled too.
/// </summary>
public class ContentLoading : IBenchmark
{
    public string Run()
    {
        var first = Load();
        var again = Enumerable.Range(0, 10).Select(_ => Load()).Min();
        return $"{first:0} ms at first, {again:0} ms again";
    }

    static double Load()
    {
        var start = Stopwatch.GetTimestamp();
        var tables = new GameTables(new ContentFiles(ContentFiles.DefaultFolder));
        var path = Path.Combine(ContentFiles.DefaultFolder, "texts", "Loc_Strings.tsv");
        var texts = LocManager.LoadLanguageStringsFromLocTable(new LocTextAsset("Loc_Strings", File.ReadAllText(path)));
        GC.KeepAlive((tables, texts));
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
