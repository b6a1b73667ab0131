/*
 * Loads the game tables and the text table eleven times and reports the first load apart from the
 * fastest of the other ten, because the first one also pays for compiling the code.
 */
using System.Diagnostics;
using Korvu.Records.Content;

namespace Korvu.Benchmarks;

/// <summary>Measures how long it takes to load all tables and texts.</summary>
public class ContentLoading : IBenchmark
{
    public string Run()
    {
        var firstMilliseconds = MeasureMilliseconds();
        var fastestRepeatMilliseconds = Enumerable.Range(0, 10).Select(_ => MeasureMilliseconds()).Min();
        return $"{firstMilliseconds:0} ms at first, {fastestRepeatMilliseconds:0} ms again";
    }

    static double MeasureMilliseconds()
    {
        var start = Stopwatch.GetTimestamp();
        // New objects for each load, so that no repeat can reuse the tables held by an earlier
        // one.
        var tables = new GameTables(new ContentFiles(ContentFiles.DefaultFolder));
        var textsPath = Path.Combine(ContentFiles.DefaultFolder, "texts", "Loc_Strings.tsv");
        var texts = LocManager.LoadLanguageStringsFromLocTable(
            new LocTextAsset("Loc_Strings", File.ReadAllText(textsPath)));
        // Keeps both results reachable until loading is over.
        GC.KeepAlive((tables, texts));
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
