/*
 * Maps fixed resource paths to factories in code. GameStarter calls Register before it loads the
 * first scene.
 */
using Korvu.Engine.Storage;
using Quorvell.Analytics;
using Quorvell.SaveData;

namespace Korvu.Game.Startup;

/// <summary>Registers the assets that the framework loads by path.</summary>
static class FrameworkAssets
{
    public static void Register()
    {
        Resources.Register("Quorvell/Analytics/AnalyticsOverrides", static () => new AnalyticsOverrides());
        Resources.Register("Quorvell/SaveData/DataManager", static () => new DataManager());
        Resources.Register("Quorvell/SaveData/MultiDataManager", static () => new MultiDataManager());
        // The UTF-8 literal is a read-only span over constant data, so ToArray copies it into a
        // new array on each call of the factory.
        Resources.Register("Quorvell/EnvironmentSettings", static () => (BuildKind.IsDevelopment
            ? """{"name":"Development","variables":[]}"""u8
            : """{"name":"Production","variables":[]}"""u8).ToArray());
    }
}
