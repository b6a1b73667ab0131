// Events for AudioService, which plays a sound for most of them. "Au" stands for audio.
namespace Korvu.Audio;

// Match and board
public readonly struct Au_ShowPlayerGroupSequence;
/// <summary>
/// Carries no data, like the other empty structs here: the type alone tells AudioService which
/// sound to play.
/// </summary>
public readonly struct Au_ShowOppositionGroupSequence;
public readonly struct Au_ShowPlayerTextSequence;
public readonly struct Au_ShowOppositionTextSequence;
public readonly struct Au_ShowEventClash;
public readonly struct Au_HideEventClash;
public readonly struct Au_CoinFlipStart;
public readonly struct Au_CoinFlipResults;
/// <summary>
/// Shares the sound PlayerDrawCards with Au_PlayerDrawCards, so a change to that sound is heard in
/// both places.
/// </summary>
public readonly struct Au_HandSelectionPopup;
/// <summary>
/// Plays UI_In, the same sound as Au_In and Au_Confirm.
/// </summary>
public readonly struct Au_ConfirmHandSelection;
public readonly struct Au_GameStart;
public readonly struct Au_ShowTurnPopup;
public readonly struct Au_HideTurnPopup;
public readonly struct Au_MouseOverEndTurn;
public readonly struct Au_EndTurn;
public readonly struct Au_PlayerDrawCards;
public readonly struct Au_OpponentDrawCards;
public readonly struct Au_AddCardToOpponentHand;
public readonly struct Au_PreviewSelectedCard;
public readonly struct Au_HidePreviewedCard;
public readonly struct Au_OnCardSelected;
public readonly struct Au_OnCardDeselected;
public readonly struct Au_StartCardDrag;
public readonly struct Au_StopCardDrag;
public readonly struct Au_AddSpellToBoard;
public readonly struct Au_AddWeaponToBoard;
public readonly struct Au_AddCreatureToBoard;
public readonly struct Au_MoveCardToGraveyard;
/// <summary>
/// Au_SpellCard listens for this one. Each card compares the instance with its own spellInstanceId,
/// so only the matching card answers.
/// </summary>
public readonly record struct Au_SpellCardTrigger(int instance);
public readonly struct Au_TargetingArrowSelected;
public readonly struct Au_TargetingArrowDeselected;
public readonly struct Au_GenericHighlighting;
public readonly struct Au_ProvokeHighlighting;
public readonly struct Au_StopSleepingZs;
public readonly struct Au_AttackWhoosh;
/// <summary>
/// The damage picks the size of the sound in AudioService, and it also raises the intensity in
/// CombatDrums, where more damage adds more.
/// </summary>
public readonly record struct Au_FightPlayer(float damageAmount);
/// <summary>
/// Uses the same damage sizes as Au_FightPlayer with another sound prefix, but CombatDrums does not
/// listen for it.
/// </summary>
public readonly record struct Au_FightCreature(float damageAmount);
/// <summary>
/// Starts two sounds at once in AudioService and lifts the intensity in CombatDrums straight to its
/// maximum of 1.
/// </summary>
public readonly struct Au_FireBallActivate;
public readonly struct Au_PlayerResigned;
public readonly struct Au_ResignPopupClosed;
public readonly struct Au_YesRematch;
public readonly struct Au_WaitingForRematch;
public readonly struct Au_NoRematch;

// End of a match (EOR, "end of round") and rewards
public readonly struct Au_ShowPostBattleResults;
public readonly struct Au_EORStingerWin;
/// <summary>
/// Switches the music to Music_WinSequence, while Au_EORStingerWin plays a sound. Raising one does
/// not trigger the other.
/// </summary>
public readonly struct Au_EORStingerWinMusic;
public readonly struct Au_EORStingerLose;
/// <summary>
/// Switches the music to Music_LoseSequence, while Au_EORStingerLose plays a sound.
/// </summary>
public readonly struct Au_EORStingerLoseMusic;
public readonly struct Au_EORChestObtained;
public readonly struct Au_LevelUp;
/// <summary>
/// Its sound id is EORRewardPop, so searching for the name of the type does not find the sound.
/// </summary>
public readonly struct Au_EORRewards;
public readonly struct Au_XPLevelUpTick;
public readonly struct Au_XPTick;
public readonly struct Au_XPBonusTick;
public readonly struct Au_EORXPUnlock;
public readonly struct Au_EORZozoveUnlock;
public readonly struct Au_EORCardUnlock;
public readonly struct Au_EORChestUnlock;
public readonly struct Au_DisciplineUnlock;
public readonly struct Au_StartLootBoxSequence;

// Deck building and collection
public readonly struct Au_ShowDecks;
/// <summary>
/// Not to be confused with Au_DeckSelect: the two have separate sounds, DeckSelection and
/// DeckSelect.
/// </summary>
public readonly struct Au_DeckSelection;
public readonly struct Au_ShowDeckBuilder;
public readonly struct Au_HideDeckBuildingScreen;
public readonly struct Au_DeckSelect;
public readonly struct Au_AddCardToDeck;
public readonly struct Au_RemoveCardFromDeck;
public readonly struct Au_Clear;
public readonly struct Au_ShowDeckBuildCard;
public readonly struct Au_DeckBuilding_EquipCard;
public readonly struct Au_DeckBuilding_UnEquipCard;
public readonly struct Au_ArmouryTabCards;
public readonly struct Au_ArmouryTabEmotes;
public readonly struct Au_ArmouryTabPlinths;
public readonly struct Au_ArmouryTabKorvus;
public readonly struct Au_ForgeMassBurn;
public readonly struct Au_ArmoryShowKorvuPanel;
public readonly struct Au_RetireKorvu;

// Creation of a Korvu
public readonly struct Au_KorvuCreation;
public readonly struct Au_TraitReveal_Button;
/// <summary>
/// 0 is Common, 1 Rare, 2 Epic and 3 Legendary. Other values make no sound.
/// </summary>
public readonly record struct Au_TraitRarity(int _rarity);
/// <summary>
/// AudioService receives this with an empty handler, so the trait type makes no sound there.
/// </summary>
public readonly record struct Au_KorvuTraitType(string traitType);
public readonly struct Au_ShowKorvuPowerPage;
/// <summary>
/// The values 88 to 94 each have a sound of their own in AudioService, and others are silent.
/// </summary>
public readonly record struct Au_DisciplineSelection(int disciplineType);

// Menus and panels (PNL)
public readonly struct Au_In;
public readonly struct Au_Out;
public readonly struct Au_Confirm;
/// <summary>
/// Plays PopupPanel, which it shares with the settings panel, the social panel, the power page and
/// the shop's purchase popup.
/// </summary>
public readonly struct Au_TextPopupPanel;
public readonly struct Au_Skip;
public readonly struct Au_AccountCreationUp;
public readonly struct Au_OpenPNLBattle;
public readonly struct Au_OpenPNLArmory;
public readonly struct Au_OpenPNLQuests;
public readonly struct Au_OpenPNLKavomari;
public readonly struct Au_OpenPNLShop;
public readonly struct Au_SettingsPanelUp;
public readonly struct Au_SocialPanelUp;
public readonly struct Au_GameModeSelection;
public readonly struct Au_FindMatch;
/// <summary>
/// Plays SoftCurrencyReceive.
/// </summary>
public readonly struct Au_ZozoveReward;
public readonly struct Au_ShowShopPurchasePagePopup;
public readonly struct Au_NotEnough;
public readonly struct Au_PurchaseStoreIAP;
/// <summary>
/// The sound id is FlyoutTick. It is a separate string, so renaming this type would not change
/// which sound is played.
/// </summary>
public readonly struct Au_CurrenncyFlyoutTick;
public readonly struct Au_BoostFLyoutTick;

// Loading and start-up
public readonly struct Au_MusicSplash;
public readonly struct Au_Loading;
public readonly struct Au_LoadingComplete;
