/*
 * Registers a sound template for each shipped card, and AddSounds fills it when the template is
 * built. A card gets a play and an attack sound made from the recordings for its set's material.
 * Cards of a discipline use that discipline's category and an echo, and the others use Sfx.
 */
using Korvu.Engine.Audio;
using Korvu.Engine.Storage;
using Korvu.Records.Content;

namespace Korvu.Game.Audio;

static class CardSounds
{
    const string DefaultCategory = "Sfx";

    /// <summary>
    /// The values are nullable so that a set without a discipline yields null. Otherwise the
    /// default would be 0, which is RadeRidaz.
    /// </summary>
    static readonly Dictionary<int, DisciplineAudio?> DisciplinesByCardSetId = new()
    {
        [88] = DisciplineAudio.RadeRidaz, [89] = DisciplineAudio.TaekwonDoje, [90] = DisciplineAudio.BiteThai,
        [91] = DisciplineAudio.WoofChun, [92] = DisciplineAudio.Grellkai, [93] = DisciplineAudio.Shyjitsu,
    };

    public static void Register()
    {
        foreach (var card in GameTables.Shipped.CardRules)
        {
            var key = $"{card.cardSetID}_{card.currentId}";
            Resources.Register(StaticAudioLoadingManager.prefixAudioResourceFolder + key,
                () => new Template(key, sceneObject => AddSounds(sceneObject, key, card)));
        }
    }

    static void AddSounds(SceneObject sceneObject, string key, PlayfabCardData card)
    {
        var material = GameTables.Shipped.CardSetLooks[card.cardSetID].Sound;
        // A card without stats counts as 0, since Max would throw on an empty list of integers.
        var highestStat = card.stats.Select(stat => stat.originalValue).DefaultIfEmpty(0).Max();
        var discipline = DisciplinesByCardSetId.GetValueOrDefault(card.cardSetID);
        var category = discipline?.ToString() ?? DefaultCategory;
        var playSound = new AudioItem("Play_" + key, category, SoundFiles.GetCardRecordings($"Play{material}"));
        var attackSound = new AudioItem("Attack_" + key, category, SoundFiles.GetCardRecordings($"Attack{material}"));
        // With a highest stat of 5 and id 12 the shift is 3 - 5 + 2 * 0.3 = -1.4 semitones, so
        // stronger cards sound deeper.
        foreach (var recording in playSound.Variants.Concat(attackSound.Variants))
            // Cards with the same highest stat get a slightly different pitch, depending on the card's id.
            recording.SemitoneShift = Math.Clamp(3 - highestStat, -6, 3) + card.currentId % 5 * 0.3f;
        // The bank and the echo come before the trigger, which plays the sound when it is enabled.
        sceneObject.Add<AudioBank>(bank => bank.Categories.Add(new AudioCategory(category, [playSound, attackSound])));
        if (discipline is { } disciplineAudio)
            sceneObject.Add<EchoByCost>(echo => (echo.Discipline, echo.Cost) =
                (disciplineAudio, card.costs.Select(cost => cost.value).FirstOrDefault()));
        // Plays playSound as soon as the card's sounds are loaded.
        sceneObject.Add<Au_SentToATK_OnEnable>(trigger => trigger.atkString = playSound.Id);
    }
}
