/*
 * Pairs the name of a mood with the names of the eyes and mouth that show it, as a fixed table
 * built once when the class is first used.
 */
namespace Korvu.Game.Cards.Pictures;

/// <summary>The faces that tell a feeling, as eyes and mouth.</summary>
static class Moods
{
    /// <summary>
    /// Keys are case-sensitive. The indexer syntax lets a repeated mood silently replace the
    /// earlier one.
    /// </summary>
    public static IReadOnlyDictionary<string, (string Eyes, string Mouth)> All { get; } = new Dictionary<string, (string, string)>
    {
        ["Happy"] = ("Bright", "Grin"), ["Proud"] = ("Focused", "Smirk"), ["Angry"] = ("Fierce", "Growl"), ["Sad"] = ("Teary", "Pout"),
        ["Sleepy"] = ("Sleepy", "Pout"), ["Silly"] = ("Crossed", "TongueOut"), ["Shouting"] = ("Fierce", "Howl"), ["Singing"] = ("Bright", "Howl"),
        ["Sweet"] = ("Puppy", "Grin"), ["Begging"] = ("Puppy", "Pout"), ["Shocked"] = ("OddPair", "Howl"), ["Hurt"] = ("Crossed", "Pout"),
        ["Cheeky"] = ("Wink", "Smirk"), ["Hungry"] = ("Starry", "Drool"), ["Amazed"] = ("Starry", "Grin"), ["Calm"] = ("Sleepy", "Smirk"),
        ["Stern"] = ("Focused", "Pout"), ["Eager"] = ("Bright", "TongueOut"), ["Fierce"] = ("Fierce", "Fangs"), ["Worried"] = ("Teary", "Howl"),
    };
}
