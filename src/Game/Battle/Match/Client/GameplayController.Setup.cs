namespace Korvu.Gameplay;

// Creates the stats and zones of both players, and connects them to the HUD and the views.
public partial class GameplayController
{
    internal const int FlagHealthOver = 50, FlagManaOver = 15, FlagAmourOver = 30;
    const float SpellPositionTime = 2;

    /// <summary>Prepares a match. The tutorial does this earlier.</summary>
    public void SetupGame() => SetNamedStats();

    public void OnStartLocalPlayer()
    {
        SetupGame();
        SetNameStatEvents();
        SetNamedZoneEvents();
        ShowNumbers();
    }

    /// <summary>Also creates the zones.</summary>
    protected virtual void SetNamedStats()
    {
        playerInfo.SetUp(withSharedZones: true);
        opponentInfo.SetUp(withSharedZones: true);
    }

    void SetNameStatEvents()
    {
        Observe(playerInfo, PlayerStatsEnum.Life,
            life => Screen.SetPlayerHealthAction?.Invoke(life.effectiveValue), FlagHealthOver);
        Observe(playerInfo, PlayerStatsEnum.Mana, mana => Highlight(Screen.SetPlayerManaAction, mana), FlagManaOver);
        Observe(playerInfo, PlayerStatsEnum.Armor,
            armor => Highlight(Screen.SetPlayerArmorAction, armor.effectiveValue), FlagAmourOver);
        Observe(opponentInfo, PlayerStatsEnum.Life,
            life => Screen.SetOpponentHealthAction?.Invoke(life.effectiveValue));
        Observe(opponentInfo, PlayerStatsEnum.Mana, mana => Screen.SetOpponentManaAction?.Invoke(mana));
        Observe(opponentInfo, PlayerStatsEnum.Armor,
            armor => Screen.SetOpponentArmorAction?.Invoke(armor.effectiveValue));
    }

    static void Observe(PlayerInfo player, PlayerStatsEnum kind, Action<Stat> show, int flagOver = int.MaxValue)
    {
        if (!player.namedStats.TryGetValue(kind, out var stat))
            return;
        stat.onValueChanged += (_, _, _) =>
        {
            show(stat);
            if (stat.effectiveValue > flagOver)
                GameplayService.Account.FlagBehaviour();
        };
        if (kind != PlayerStatsEnum.Mana)
            return;
        stat.onModifierAdded += _ => show(stat);
        stat.onModifierRemoved += _ => show(stat);
    }

    static void Highlight<T>(Action<T>? show, T value)
    {
        show?.Invoke(value);
        Screen.UpdateHighlightStates();
    }

    void SetNamedZoneEvents()
    {
        var (own, enemy) = (playerInfo, opponentInfo);
        Bind(own, GameZonesEnum.Deck,
            zone => zone.onZoneChanged += count => Screen.SetPlayerDeckCardsCountAction?.Invoke(count));
        Bind(own, GameZonesEnum.Hand, zone =>
        {
            zone.onZoneChanged += count => Screen.SetPlayerHandCardsCountAction?.Invoke(count);
            zone.onCardAdded += card =>
            {
                Screen.AddCardToHand(card);
                FlagOverfull(zone);
            };
            zone.onCardRemoved += card =>
            {
                if (RemoveView(own.HandCards, card) is not null)
                    Screen.RearrangeHand(isBottom: true);
            };
        });
        Bind(own, GameZonesEnum.Board, zone =>
        {
            zone.onCardCreatedByEffectAdded += Screen.CreateCreatureFromEffect;
            zone.onCardRemoved += card =>
            {
                FlagOverfull(zone);
                if (!MoveToGraveyard(own, card))
                    RemoveOwnSpell(card);
            };
        });
        Bind(own, GameZonesEnum.Graveyard, zone => zone.onZoneChanged += count =>
        {
            Screen.SetPlayerGraveyardCardsCountAction?.Invoke(count);
            Screen.RearrangeHand(isBottom: true);
        });
        Bind(enemy, GameZonesEnum.Deck,
            zone => zone.onZoneChanged += count => Screen.SetOpponentDeckCardsCountAction?.Invoke(count));
        Bind(enemy, GameZonesEnum.Hand, zone =>
        {
            zone.onZoneChanged += count => Screen.SetOpponentHandCardsCountAction?.Invoke(count);
            zone.onCardRemoved += TakeOpponentCardBack;
        });
        Bind(enemy, GameZonesEnum.Board, zone =>
        {
            zone.onCardCreatedByEffectAdded += Screen.AddCreatureToOpponentBoard;
            zone.onCardRemoved += card =>
            {
                if (!MoveToGraveyard(enemy, card))
                    RemoveOpponentSpell(card);
            };
        });
        Bind(enemy, GameZonesEnum.Graveyard,
            zone => zone.onZoneChanged += count => Screen.SetOpponentGraveyardCardsCountAction?.Invoke(count));
        foreach (var player in new[] { own, enemy })
            Bind(player, GameZonesEnum.Weapon, zone => zone.onCardRemoved += card =>
            {
                if (RemoveView(player.WeaponCards, card) is { } view)
                    Screen.Remove(view);
            });
    }

    static void Bind(PlayerInfo player, GameZonesEnum kind, Action<RuntimeZone> bind)
    {
        if (player.namedZones.TryGetValue(kind, out var zone))
            bind(zone);
    }

    static void FlagOverfull(RuntimeZone zone)
    {
        if (zone.cards.Count > zone.maxCards)
            GameplayService.Account.FlagBehaviour();
    }

    static ICardView? RemoveView(List<ICardView> views, RuntimeCard card)
    {
        var view = views.Find(view => view.card == card);
        if (view is not null)
            views.Remove(view);
        return view;
    }

    /// <summary>
    /// Moves the view of a dead fighter to the graveyard. Returns false if the card is not a fighter.
    /// </summary>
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

    /// <summary>Moves a played spell or weapon to its final zone.</summary>
    internal void RemoveOwnSpell(RuntimeCard card)
    {
        if (playerInfo.currentSpellCard is not { } view || view.card != card)
            return;
        playerInfo.lastSpellCardPosition = Screen.PositionOf(view);
        Screen.DisableInput(view);
        if (card.cardType == CardTypesEnum.Weapon)
            playerInfo.WeaponCards.Add(view);
        else if (card.cardType == CardTypesEnum.Spell)
            Screen.Death(view);
        playerInfo.currentSpellCard = null;
    }

    void RemoveOpponentSpell(RuntimeCard card)
    {
        if (opponentInfo.currentSpellCard is not { } view || view.card != card)
            return;
        Screen.DisableInput(view);
        StartRoutine(Forget());
        if (card.cardType == CardTypesEnum.Weapon)
            opponentInfo.WeaponCards.Add(view);
        if (card.cardType is CardTypesEnum.Weapon or CardTypesEnum.Spell)
            Screen.Played(view);

        IEnumerator Forget()
        {
            yield return Wait.Seconds(SpellPositionTime);
            if (opponentInfo.currentSpellCard != view)
                yield break;
            opponentInfo.lastSpellCardPosition = Screen.PositionOf(view);
            opponentInfo.currentSpellCard = null;
        }
    }

    /// <summary>Removes one of the opponent's card backs. It does not matter which one.</summary>
    void TakeOpponentCardBack(RuntimeCard card)
    {
        if (opponentInfo.HandCards.Count == 0)
            return;
        var view = opponentInfo.HandCards[Random.Shared.Next(opponentInfo.HandCards.Count)];
        opponentInfo.HandCards.Remove(view);
        StartRoutine(Play());

        IEnumerator Play()
        {
            if (card.cardType == CardTypesEnum.Fighter)
                yield return Screen.OpponentDragOut(view, card);
            Screen.Remove(view);
            Screen.RearrangeHand(isBottom: false);
        }
    }

    void ShowNumbers()
    {
        int Life(PlayerInfo player) => player.life.effectiveValue;
        int Count(PlayerInfo player, GameZonesEnum zone) => player.namedZones[zone].numCards;

        Screen.SetPlayerHealthAction?.Invoke(Life(playerInfo));
        Screen.SetPlayerManaAction?.Invoke(playerInfo.mana);
        Screen.SetPlayerHandCardsCountAction?.Invoke(Count(playerInfo, GameZonesEnum.Hand));
        Screen.SetPlayerGraveyardCardsCountAction?.Invoke(Count(playerInfo, GameZonesEnum.Graveyard));
        Screen.SetPlayerDeckCardsCountAction?.Invoke(Count(playerInfo, GameZonesEnum.Deck));
        Screen.SetOpponentHealthAction?.Invoke(Life(opponentInfo));
        Screen.SetOpponentManaAction?.Invoke(opponentInfo.mana);
        Screen.SetOpponentHandCardsCountAction?.Invoke(Count(opponentInfo, GameZonesEnum.Hand));
        Screen.SetOpponentGraveyardCardsCountAction?.Invoke(Count(opponentInfo, GameZonesEnum.Graveyard));
        Screen.SetOpponentDeckCardsCountAction?.Invoke(Count(opponentInfo, GameZonesEnum.Deck));
    }
}
