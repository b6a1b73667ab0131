/*
 * Translates between friend responses and their numbers as text. GetResponseString writes the
 * code, and ParseStringToResponse looks it up in a table built once from the enum: UserNotFound
 * becomes "4041" and back.
 */
using System.Globalization;

namespace Korvu.Functions.Friends;

/// <summary>The answers of the server functions for friends, which are sent as texts such as "200".</summary>
public static class FriendSystemResponseCodes
{
    /// <summary>
    /// Numbers must be unique, because a repeated one makes building the table throw.
    /// </summary>
    public enum FriendSystemResponse
    {
        Success = 200,
        Failure = 400,
        UserNotFound = 4041,
        DeeplinkNotFound = 4042,
        UsersAlreadyFriends = 4091,
        UserAlreadyBlocked = 4092,
        FriendsListFull = 4093,
        OtherFriendsListFull = 4094,
    }

    /// <summary>
    /// Stands for undefined enum values. It is not in the table, so it parses as Failure.
    /// </summary>
    const string UndefinedResponse = "418";

    static readonly Dictionary<string, FriendSystemResponse> responsesByCode =
        Enum.GetValues<FriendSystemResponse>().ToDictionary(GetResponseString);

    public static string GetResponseString(FriendSystemResponse response) =>
        Enum.IsDefined(response) ? ((int)response).ToString(CultureInfo.InvariantCulture) : UndefinedResponse;

    /// <summary>
    /// Null and unknown texts also give Failure; IsStringResponseCode tells them from a real "400".
    /// </summary>
    public static FriendSystemResponse ParseStringToResponse(string? text) =>
        IsStringResponseCode(text) ? responsesByCode[text!] : FriendSystemResponse.Failure;

    public static bool IsStringResponseCode(string? text) => text != null && responsesByCode.ContainsKey(text);
}
