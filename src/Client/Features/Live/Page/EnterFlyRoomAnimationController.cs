using Avalonia.Animation.Easings;
using proto.system_notice;

namespace Mochuan.Client.Features.Live;

/// <summary>Announces the supporters of high rank who enter a live room, one after the other.</summary>
public sealed class EnterFlyRoomAnimationController(Template banner) : Component
{
    const double Seconds = 3, ArrivalSeconds = 0.6, Runway = 720;

    readonly Queue<EnterFlyCutterRoomSfxNotify> animationList = [];

    /// <summary>An entrance that comes while no live room is open is dropped.</summary>
    protected override void OnCreated() =>
        this.Listen(eEventType.ENTER_FLY_CUTTER_ROOM_ANMIATION, data => HandleAnimation((EnterFlyCutterRoomSfxNotify)data[0]));

    void HandleAnimation(EnterFlyCutterRoomSfxNotify notify)
    {
        animationList.Enqueue(notify);
        if (animationList.Count == 1)
            Run(ShowAll());
    }

    IEnumerator<Wait?> ShowAll()
    {
        var ease = new CubicEaseOut();
        for (; animationList.TryPeek(out var entrance); animationList.Dequeue())
        {
            Show(entrance);
            for (var start = World.Time; World.Time < start + Seconds;)
            {
                yield return null;
                banner.RenderTransform = new TranslateTransform((ease.Ease(Math.Min(1, (World.Time - start) / ArrivalSeconds)) - 1) * Runway, 0);
            }
        }
        banner.IsVisible = false;
    }

    void Show(EnterFlyCutterRoomSfxNotify entrance)
    {
        var (vehicle, sound, text) = entrance.support_rank_order switch
        {
            1 => ("airport", GameResPath.Boeing, "[color=#BF0000]{0}[/color]棋友乘坐[color=#BF0000]私人专机[/color]进入房间"),
            2 => ("boat", GameResPath.Water, "[color=#BF0000]{0}[/color]棋友乘坐[color=#BF0000]豪华游艇[/color]进入房间"),
            _ => ("car", GameResPath.Engine, "[color=#BF0000]{0}[/color]棋友乘坐[color=#BF0000]跑车[/color]进入房间"),
        };
        banner.Child<Picture>("vehicle").Address = "ui://Grandstand/" + vehicle;
        banner.Child<RichText>("title").Markup = StrUtil.GetStr(text, RichText.Escape(StringHelper.CutName(entrance.user_info?.nickname ?? "")));
        banner.Say("level", UIHelper.GetGradeString(entrance.user_info?.grade ?? 0));
        banner.IsVisible = true;
        if (XmlSetting.Inst.m_AnimationAudio)
            AudioManager.PlayAudio(sound, isStopLast: true);
    }
}
