/*
 * Remembers which computer opponent is selected and sets up the current opponent of a match from
 * that master's table row. A caller selects a master first and then calls
 * SetCurrentOpponentToSelectedAIMaster, which relies on the card, ability and gameplay services.
 * The other methods derive text ids and level requirements from the same rows, with separate rules
 * for the Dojo Master.
 */
using Korvu.Records.Content;
using Quorvell.Data;

namespace Korvu.Game.PlayerData;

/// <summary>
/// The masters are opponents that the computer plays. A master's id is its index in the table of masters, which ends
/// with the Dojo Master.
/// </summary>
public sealed class AIMastersService : IServiceStandard
{
    public const string shownTorviksFavorplayerPrefKey = "TorviksFavourEarned";

    public static AIMastersService instance = null!;

    public SO_AIMaster_GSImporter localSavedMasters = GameTables.Shipped.Masters;

    /// <summary>The id of the selected master, or a negative number for a random computer opponent.</summary>
    public int SelectedMaster { get; private set; }

    List<LocalAIMasterData> Masters => localSavedMasters.allLocalMasterData;

    public void InitEssentials() => instance = this;

    public void InitFinal() { }

    public void SetSelectedMaster(int toSet) => SelectedMaster = toSet;

    public void SetSelectedMasterToAIDojoMaster() => SetSelectedMaster(Masters.Count - 1);

    public LocalAIMasterData GetMaster(int index) => Masters[index];

    /// <summary>
    /// An ordinary display name has to end with Master, because its last six characters are cut off
    /// unchecked. "Fire Master" leaves "Fire ", loses its space and gives
    /// DisciplineSelect_FireMaster. The Dojo Master's id is built from the name of his card set
    /// instead.
    /// </summary>
    public string GetLocalNameID(int masterId)
    {
        var master = Masters[masterId];
        // The Dojo Master's discipline also has an ordinary master, so the Dojo Master's text id ends with Master2.
        var (disciplineName, suffix) = IsDojoMaster(master) ? (GetCardSet(master)?.name ?? "", "Master2")
            : (master.displayName[..^"Master".Length], "Master");
        return $"DisciplineSelect_{disciplineName.Replace(" ", "")}{suffix}";
    }

    /// <summary>
    /// Returns an empty text if an ordinary master's discipline has no card set. The id must be a
    /// valid index, so the negative id for a random opponent throws.
    /// </summary>
    public string GetDisciplineLocalId(int masterId) =>
        IsDojoMaster(masterId) ? nameof(LocIDs.Battle_DojoMaster) : GetCardSet(Masters[masterId])?.locName ?? "";

    /// <summary>
    /// A random opponent gets -1, which a player of level 0 or above meets in IsMasterAvailable. An
    /// ordinary master takes the level of the discipline, or 0 if the discipline is unknown, while
    /// the Dojo Master uses the level in his own row.
    /// </summary>
    public int GetLevelRequirementForMaster(int masterId)
    {
        if (masterId < 0)
            return -1;
        var master = Masters[masterId];
        return IsDojoMaster(master)
            ? master.levelReq
            : KorvuService.instance.discipline.allDisciplines.Find(row => row.id == master.discipline)?.levelRequirement
                ?? 0;
    }

    public bool IsMasterAvailable(int master) =>
        ServerService.User.UserPlayerData.userCoreData.playerExperienceData.playerLevel
        >= GetLevelRequirementForMaster(master);

    public bool IsDojoMaster(int masterId) => IsDojoMaster(Masters[masterId]);

    public bool IsSelectedAIDojoMaster() => SelectedMaster == Masters.Count - 1;

    /// <summary>
    /// A master must be selected, since a negative selection is no valid index, and the game state
    /// must already have an opponent to fill in.
    /// </summary>
    public void SetCurrentOpponentToSelectedAIMaster()
    {
        var master = Masters[SelectedMaster];
        var korvu = new KorvuAIData(master, CardService.instance.m_cardSets);
        var opponent = GameplayService.gameState.currentOpponent!;
        opponent.korvuData = new Korvu_LocalData(korvu);
        opponent.playerName = KorvuStringGenerator.GetLocID(GetLocalNameID(SelectedMaster));
        opponent.korvPower = AbilityService.instance.CreateRuntimePower(korvu.PowerId);
        opponent.cardBackId = master.selectedCardBack;
        // The deck is generated last, because it needs the id of the Korvu data assigned above.
        CardService.instance.GenerateAIDeckFromList(master, opponent.korvuData.id);
    }

    /// <summary>
    /// The panel is due while the card back is owned and the preference key does not exist. The
    /// value of the key is irrelevant, and this check does not write it.
    /// </summary>
    public bool ShouldShowTorvyksFavourPanel() =>
        CardBackService.instance!.allOwnedCardBackData.CheckIfOwned(CardBackService.TORVIKSFAVOUR_CARDBACK_ID)
        && !KeyedPlayerPrefs.Instance.ContainsKey(shownTorviksFavorplayerPrefKey);

    /// <summary>
    /// This goes by the required level, whereas selecting the Dojo Master goes by the last position
    /// in the table. Both agree only while the last row, and no other, reaches DojoMasterLevel.
    /// </summary>
    static bool IsDojoMaster(LocalAIMasterData master) => master.levelReq >= LocalAIMasterData.DojoMasterLevel;

    static CardSet? GetCardSet(LocalAIMasterData master) => CardService.instance.GetCardSet(master.discipline);
}
