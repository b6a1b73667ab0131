using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server;
using Korvu.Server.PlayFab;
using Quorvell.Server;

namespace Korvu.Game.Backend;

/// <summary>All data of the signed-in player.</summary>
public sealed partial class User
{
    public static Action? OnPlayfabCatalogCardDataSet;
    public static Action? OnPlayfabInventoryCardDataSet;
    public static Action? OnPlayfabInventoryKorvuDataSet;
    public static Action? OnAllPlayfabDataSet;
    public static Action? OnQuestDataUpdated;
    public static Action? OnPlayfabPlayerDataSet;

    readonly PlayFabServerAdapter serverInterface;

    public User(IUser _userData, PlayFabServerAdapter _serverInterface)
    {
        (UserData, serverInterface) = (_userData, _serverInterface);
        Currency = new Currency(this);
    }

    public PlayFabInventory Inventory { get; private set; } = new();

    public Dictionary<string, List<PlayFabCatalogItem>> CatalogInventory { get; private set; } = [];

    public List<IFriend> Friends { get; private set; } = [];

    public BlockedUsers? blockedUsers { get; private set; }

    public Currency Currency { get; }

    public UserPlayerHolder UserPlayerData { get; } = new();

    public UserContentTitleDataHolder UserContentTitleData { get; } = new();

    public PlayerProfile? PlayerProfile { get; private set; }

    public IUser UserData { get; }

    /// <summary>The task completes before the server answers; wait for a callback instead.</summary>
    public async Task FetchPlayerProfile(Action? _onSuccess = null, Action? _onFailure = null)
    {
        await serverInterface.VerifyLoggedIn();
        ReadProfile().Forget();

        async Task ReadProfile()
        {
            try
            {
                var profile = await PlayFabServerAdapter.CallAsync(new GetProfile(), _logError: false);
                PlayerProfile = new PlayerProfile { AccountCreationTime = profile.Created };
            }
            catch (PlayFabAPIException)
            {
                Log.Info("Cannot get user profile!");
                _onFailure?.Invoke();
                return;
            }
            _onSuccess?.Invoke();
        }
    }

    /// <summary>Call this only after <see cref="FetchPlayerProfile"/> has succeeded.</summary>
    public async Task FetchPlayerStatistics(Action? _onSuccess = null, Action? _onFailure = null)
    {
        await serverInterface.VerifyLoggedIn();
        ReadStatistics().Forget();

        async Task ReadStatistics()
        {
            List<Statistic> statistics;
            try
            {
                statistics = await PlayFabServerAdapter.CallAsync(
                    new GetStatistics(UserStatisticKeys.GetAllKeys()), _logError: false);
            }
            catch (PlayFabAPIException)
            {
                Log.Error("Cannot get Player Statistics!");
                _onFailure?.Invoke();
                return;
            }
            if (PlayerProfile is null)
            {
                Log.Error("Cannot get Player Statistics due to Player Profile being null!");
                return;
            }
            PlayerProfile.Statistics = statistics;
            _onSuccess?.Invoke();
        }
    }

    public async Task<bool> FetchPlayerData(CancellationToken _cancellationToken = default)
    {
        await UserPlayerData.FetchPlayerData();
        return true;
    }

    public async Task<bool> FetchContentData()
    {
        await UserContentTitleData.FetchContentData();
        return true;
    }

    public async Task<Dictionary<string, List<PlayFabCatalogItem>>> FetchCatalog(
        CancellationToken _cancellationToken = default) =>
        CatalogInventory = await serverInterface.Inventory.GetCatalogAsync(catalogVersion: "0", _cancellationToken);

    public async Task<PlayFabInventory> FetchInventory(CancellationToken _cancellationToken = default)
    {
        UpdateInventory(await serverInterface.Inventory.GetInventoryAsync(_cancellationToken));
        CardBackService.instance?.OnCardBackDataUpdated?.Invoke();
        CardPackService.instance?.OnCardPackDataUpdated?.Invoke();
        return Inventory;
    }

    public async Task UpdateFriends()
    {
        if (await serverInterface.Social.GetFriendsWithGameStatus() is not { } friends)
            return;
        Friends = [.. friends];
        Friends.Sort();
    }

    public async Task FetchBlockedList(CancellationToken _cancellationToken = default) =>
        blockedUsers = await serverInterface.Social.GetBlockedPlayers(_cancellationToken) ?? blockedUsers;

    /// <summary>Currently unused.</summary>
    public async Task FetchFriends(CancellationToken _cancellationToken = default)
    {
        var friends = new List<IFriend>();
        await foreach (var friend in serverInterface.Social.GetFriends(_cancellationToken))
            friends.Add(friend);
        Friends = friends;
    }

    public void UpdateInventory(Inventory? _inventory)
    {
        Inventory.SetUserInventoryData(_inventory);
        if (_inventory?.Currencies is not null)
            Currency.OnZozoveUpdated?.Invoke();
    }

    public void UpdateInventory(PlayFabInventory _inventory) => Inventory = _inventory;

    public void UpdateCatalogInventory(Dictionary<string, List<PlayFabCatalogItem>> _catalog) =>
        CatalogInventory = _catalog;

    public void RemoveInventoryItem(string itemInstanceID)
    {
        var index = Inventory.Items.FindIndex(item => item.ItemInstanceId == itemInstanceID);
        if (index >= 0)
            Inventory.Items.RemoveAt(index);
    }

    public bool OwnsItem(string _itemId, bool _includeABVariants = false) =>
        Inventory.Items.Exists(item => item.ItemId == _itemId);

    public bool OwnsItem(ICatalogItem? _item) => _item is not null && OwnsItem(_item.ItemId);

    public async Task<StandardServerResult> UpdateUserDisplayName(string newDisplayName)
    {
        try
        {
            // The random number lets several players choose the same name.
            var account = await PlayFabServerAdapter.ClientAPI.CallAsync(
                new SetDisplayName($"{newDisplayName}#{Random.Shared.Next(9999)}"));
            UserData.SetNewDisplayName(account.DisplayName!);
            return StandardServerResult.Successful;
        }
        catch (CallFailedException error)
        {
            return StandardServerResult.Failure(error.Code == CallError.NameNotAvailable
                ? LocIDs.AccountCreation_UnavailableDisplayName
                : LocIDs.AccountCreation_ErrorSettingDisplayName);
        }
    }
}
