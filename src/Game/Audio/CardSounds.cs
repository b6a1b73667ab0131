using Korvu.Engine.Audio;
using Korvu.Engine.Storage;
using Korvu.Records.Content;

namespace Korvu.Game.Audio;

/// <summary>
/// Creates the sounds of each card. The material depends on the card's set, and the weight on its strength. When the
/// sounds of a card are loaded, its entrance sound is played.
/// </summary>
static class CardSounds
{
    const string Category = "Sfx";

    /// <summary>The disciplines by card set.</summary>
    static readonly Dictionary<int, DisciplineAudio?> Disciplines = new()
    {
        [88] = DisciplineAudio.RadeRidaz, [89] = DisciplineAudio.TaekwonDoje, [90] = DisciplineAudio.BiteThai,
        [91] = DisciplineAudio.WoofChun, [92] = DisciplineAudio.Grellkai, [93] = DisciplineAudio.Shyjitsu,
    };

    public static void Register()
    {
        foreach (var card in GameTables.Shipped.CardCatalogue)
        {
            var key = $"{card.cardSetID}_{card.currentId}";
            Resources.Register(StaticAudioLoadingManager.prefixAudioResourceFolder + key,
                () => new Template(key, item => AddSounds(item, key, card)));
        }
    }

    static void AddSounds(SceneObject item, string key, PlayfabCardData card)
    {
        var sound = GameTables.Shipped.CardSetLooks[card.cardSetID].Sound;
        var strength = card.stats.Select(stat => stat.originalValue).DefaultIfEmpty(0).Max();
        var discipline = Disciplines.GetValueOrDefault(card.cardSetID);
        var category = discipline?.ToString() ?? Category;
        var playSound = new AudioItem("Play_" + key, category, SoundFiles.GetRecordings($"Play{sound}"));
        var attackSound = new AudioItem("Attack_" + key, category, SoundFiles.GetRecordings($"Attack{sound}"));
        foreach (var recording in playSound.SubItems.Concat(attackSound.SubItems))
            // Small differences in pitch distinguish cards of the same strength.
            recording.PitchShift = Math.Clamp(3 - strength, -6, 3) + card.currentId % 5 * 0.3f;
        item.Add<AudioBank>(bank => bank.Categories.Add(new AudioCategory(category, [playSound, attackSound])));
        if (discipline is { } disciplineAudio)
            item.Add<DisciplineEcho>(echo => (echo.Discipline, echo.Cost) =
                (disciplineAudio, card.costs.Select(cost => cost.value).FirstOrDefault()));
        item.Add<Au_SentToATK_OnEnable>(entrance => entrance.atkString = playSound.Id);
    }
}
