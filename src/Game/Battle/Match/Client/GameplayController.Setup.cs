namespace Korvu.Gameplay;

public partial class GameplayController
{
    /// <summary>Higher values cannot occur in an honest match, so the game reports them to the server.</summary>
    internal const int FlagHealthOver = 50, FlagManaOver = 15, FlagAmourOver = 30;

    const float ClearSpellCardDelaySeconds = 2;

    public void SetupGame() => SetNamedStats();

    public void OnStartLocalPlayer()
    {
        SetupGame();
        SetNameStatEvents();
        SetNamedZoneEvents();
        ShowInitialValues();
    }

    protected virtual void SetNamedStats()
    {
        playerInfo.SetUp(alsoAddSharedZones: true);
        opponentInfo.SetUp(alsoAddSharedZones: true);
    }

    void SetNameStatEvents()
    {
        ObserveStat(playerInfo, PlayerStatsEnum.Life,
            life => Screen.SetPlayerHealthAction?.Invoke(life.effectiveValue), maxPlausibleValue: FlagHealthOver);
        ObserveStat(playerInfo, PlayerStatsEnum.Mana,
            mana => ShowAndUpdateHighlights(Screen.SetPlayerManaAction, mana), maxPlausibleValue: FlagManaOver);
        ObserveStat(playerInfo, PlayerStatsEnum.Armor,
            armor => ShowAndUpdateHighlights(Screen.SetPlayerArmorAction, armor.effectiveValue),
            maxPlausibleValue: FlagAmourOver);
        ObserveStat(opponentInfo, PlayerStatsEnum.Life,
            life => Screen.SetOpponentHealthAction?.Invoke(life.effectiveValue));
        ObserveStat(opponentInfo, PlayerStatsEnum.Mana, mana => Screen.SetOpponentManaAction?.Invoke(mana));
        ObserveStat(opponentInfo, PlayerStatsEnum.Armor,
            armor => Screen.SetOpponentArmorAction?.Invoke(armor.effectiveValue));
    }

    static void ObserveStat(PlayerInfo player, PlayerStatsEnum statType, Action<Stat> show,
        int maxPlausibleValue = int.MaxValue)
    {
        if (!player.namedStats.TryGetValue(statType, out var stat))
            return;
        stat.onValueChanged += (_, _, _) =>
        {
            show(stat);
            if (stat.effectiveValue > maxPlausibleValue)
                GameplayService.PlayerData.FlagBehaviour();
        };
        if (statType != PlayerStatsEnum.Mana)
            return;
        stat.onModifierAdded += _ => show(stat);
        stat.onModifierRemoved += _ => show(stat);
    }

    static void ShowAndUpdateHighlights<T>(Action<T>? show, T value)
    {
        show?.Invoke(value);
        Screen.UpdateHighlightStates();
    }

    void SetNamedZoneEvents()
    {
        var (localPlayer, opponent) = (playerInfo, opponentInfo);
        ConfigureZone(localPlayer, GameZonesEnum.Deck,
            zone => zone.onZoneChanged += count => Screen.SetPlayerDeckCardsCountAction?.Invoke(count));
        ConfigureZone(localPlayer, GameZonesEnum.Hand, zone =>
        {
            zone.onZoneChanged += count => Screen.SetPlayerHandCardsCountAction?.Invoke(count);
            zone.onCardAdded += card =>
            {
                Screen.AddCardToHand(card);
                ReportOverfullZone(zone);
            };
            zone.onCardRemoved += card =>
            {
                if (RemoveView(localPlayer.HandCards, card) is not null)
                    Screen.RearrangeHand(isBottom: true);
            };
        });
        ConfigureZone(localPlayer, GameZonesEnum.Board, zone =>
        {
            zone.onCardCreatedByEffectAdded += Screen.CreateCreatureFromEffect;
            zone.onCardRemoved += card =>
            {
                ReportOverfullZone(zone);
                // Spells and weapons are on the board only while they are being played.
                if (!MoveToGraveyard(localPlayer, card))
                    FinishPlayingOwnSpellOrWeapon(card);
            };
        });
        ConfigureZone(localPlayer, GameZonesEnum.Graveyard, zone => zone.onZoneChanged += count =>
        {
            Screen.SetPlayerGraveyardCardsCountAction?.Invoke(count);
            Screen.RearrangeHand(isBottom: true);
        });
        ConfigureZone(opponent, GameZonesEnum.Deck,
            zone => zone.onZoneChanged += count => Screen.SetOpponentDeckCardsCountAction?.Invoke(count));
        ConfigureZone(opponent, GameZonesEnum.Hand, zone =>
        {
            zone.onZoneChanged += count => Screen.SetOpponentHandCardsCountAction?.Invoke(count);
            zone.onCardRemoved += RemoveOpponentHandCard;
        });
        ConfigureZone(opponent, GameZonesEnum.Board, zone =>
        {
            zone.onCardCreatedByEffectAdded += Screen.AddCreatureToOpponentBoard;
            zone.onCardRemoved += card =>
            {
                if (!MoveToGraveyard(opponent, card))
                    FinishPlayingOpponentSpellOrWeapon(card);
            };
        });
        ConfigureZone(opponent, GameZonesEnum.Graveyard,
            zone => zone.onZoneChanged += count => Screen.SetOpponentGraveyardCardsCountAction?.Invoke(count));
        foreach (var player in new[] { localPlayer, opponent })
            ConfigureZone(player, GameZonesEnum.Weapon, zone => zone.onCardRemoved += card =>
            {
                if (RemoveView(player.WeaponCards, card) is { } view)
                    Screen.Remove(view);
            });
    }

    static void ConfigureZone(PlayerInfo player, GameZonesEnum zoneType, Action<RuntimeZone> configure)
    {
        if (player.namedZones.TryGetValue(zoneType, out var zone))
            configure(zone);
    }

    static void ReportOverfullZone(RuntimeZone zone)
    {
        if (zone.cards.Count > zone.maxCards)
            GameplayService.PlayerData.FlagBehaviour();
    }

    static ICardView? RemoveView(List<ICardView> views, RuntimeCard card)
    {
        var view = views.Find(view => view.card == card);
        if (view is not null)
            views.Remove(view);
        return view;
    }

    /// <summary>Returns false if the card is not a fighter.</summary>
    static bool MoveToGraveyard(PlayerInfo player, RuntimeCard card)
    {
        if (player.BoardCards.Find(view => view.card == card) is not { } view)
            return false;
        player.GraveyardCards.Add(view);
        player.BoardCards.Remove(view);
        var isLocal = player == State.currentPlayer;
        Screen.MoveToGraveyard(view, isLocal);
        Screen.RearrageBoard(isBottom: isLocal);
        return true;
    }

    internal void FinishPlayingOwnSpellOrWeapon(RuntimeCard card)
    {
        if (playerInfo.currentSpellCard is not { } view || view.card != card)
            return;
        playerInfo.lastSpellCardPosition = Screen.GetPosition(view);
        Screen.DisableInput(view);
        if (card.cardType == CardTypesEnum.Weapon)
            playerInfo.WeaponCards.Add(view);
        else if (card.cardType == CardTypesEnum.Spell)
            Screen.Death(view);
        playerInfo.currentSpellCard = null;
    }

    void FinishPlayingOpponentSpellOrWeapon(RuntimeCard card)
    {
        if (opponentInfo.currentSpellCard is not { } view || view.card != card)
            return;
        Screen.DisableInput(view);
        StartRoutine(ClearSpellCard());
        if (card.cardType == CardTypesEnum.Weapon)
            opponentInfo.WeaponCards.Add(view);
        if (card.cardType is CardTypesEnum.Weapon or CardTypesEnum.Spell)
            Screen.Played(view);

        IEnumerator ClearSpellCard()
        {
            yield return Wait.Seconds(ClearSpellCardDelaySeconds);
            if (opponentInfo.currentSpellCard != view)
                yield break;
            opponentInfo.lastSpellCardPosition = Screen.GetPosition(view);
            opponentInfo.currentSpellCard = null;
        }
    }

    void RemoveOpponentHandCard(RuntimeCard card)
    {
        if (opponentInfo.HandCards.Count == 0)
            return;
        // The player only sees the backs of the opponent's cards, so any of them can leave the hand.
        var view = opponentInfo.HandCards[Random.Shared.Next(opponentInfo.HandCards.Count)];
        opponentInfo.HandCards.Remove(view);
        StartRoutine(ShowRemoval());

        IEnumerator ShowRemoval()
        {
            if (card.cardType == CardTypesEnum.Fighter)
                yield return Screen.OpponentDragOut(view, card);
            Screen.Remove(view);
            Screen.RearrangeHand(isBottom: false);
        }
    }

    void ShowInitialValues()
    {
        int GetCardCount(PlayerInfo player, GameZonesEnum zone) => player.namedZones[zone].numCards;

        Screen.SetPlayerHealthAction?.Invoke(playerInfo.life.effectiveValue);
        Screen.SetPlayerManaAction?.Invoke(playerInfo.mana);
        Screen.SetPlayerHandCardsCountAction?.Invoke(GetCardCount(playerInfo, GameZonesEnum.Hand));
        Screen.SetPlayerGraveyardCardsCountAction?.Invoke(GetCardCount(playerInfo, GameZonesEnum.Graveyard));
        Screen.SetPlayerDeckCardsCountAction?.Invoke(GetCardCount(playerInfo, GameZonesEnum.Deck));
        Screen.SetOpponentHealthAction?.Invoke(opponentInfo.life.effectiveValue);
        Screen.SetOpponentManaAction?.Invoke(opponentInfo.mana);
        Screen.SetOpponentHandCardsCountAction?.Invoke(GetCardCount(opponentInfo, GameZonesEnum.Hand));
        Screen.SetOpponentGraveyardCardsCountAction?.Invoke(GetCardCount(opponentInfo, GameZonesEnum.Graveyard));
        Screen.SetOpponentDeckCardsCountAction?.Invoke(GetCardCount(opponentInfo, GameZonesEnum.Deck));
    }
}
