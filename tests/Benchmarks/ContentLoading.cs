using System.Diagnostics;
using Korvu.Records.Content;

namespace Korvu.Benchmarks;

/// <summary>
/// Measures how long it takes to load all tables and texts. The first time includes the compilation of the code.
/// </summary>
public class ContentLoading : IBenchmark
{
    public string Run()
    {
        var firstTime = MeasureLoading();
        var fastestRepetition = Enumerable.Range(0, 10).Select(_ => MeasureLoading()).Min();
        return $"{firstTime:0} ms at first, {fastestRepetition:0} ms again";
    }

    static double MeasureLoading()
    {
        var start = Stopwatch.GetTimestamp();
        var tables = new GameTables(new ContentFiles(ContentFiles.DefaultFolder));
        var path = Path.Combine(ContentFiles.DefaultFolder, "texts", "Loc_Strings.tsv");
        var texts = LocManager.LoadLanguageStringsFromLocTable(new LocTextAsset("Loc_Strings", File.ReadAllText(path)));
        GC.KeepAlive((tables, texts));
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
