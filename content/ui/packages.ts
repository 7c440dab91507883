/*
 * Register of all components that code knows by a class, by package and kind. `coded` components have a hand-written class, `plain` ones
 * only the generated class. Package ids and paths are part of addresses and of the registry of panels.
 */

export interface PackageRegister {
  id: string;
  name: string;
  /** Path of the package file on the site, without its extension. */
  path: string;
  /** Names of the components by kind, separated by spaces. */
  coded: Partial<Record<'panel' | 'component' | 'button' | 'combo', string>>;
  plain: Partial<Record<'component' | 'button' | 'progress' | 'label', string>>;
  /** Fixed ids. All other ids are hashes of the names. */
  ids?: Record<string, string>;
  /**
   * Names of components and pictures that may show right after the start of the game, separated by spaces; `*` for all components. Their
   * pictures load first, in atlases of their own. The other pictures of the package load once the main screen shows.
   */
  first?: string;
}

/** Packages by the names of their folders. */
export const packages: Record<string, PackageRegister> = {
  Common: {
    id: '8ex6fcla',
    name: 'Common',
    path: 'ui/Common',
    coded: {
      panel: `
        GMPanel CommonReward CommonAlertPanel CommonCoinPanel CommonStarTipsPanel CommonDiamondTipsPanel CommonRechargePanel
        CommonRewardPanel CommonTipsPanel CommonTips3Panel CommonTransitionPanel TransitPanel InstallTipsPanel
        CommonLoadingPanel CommonFuncOpenPanel CommonSignPanel CommonpointPanel CommonNoticePanel CommonAdTicketsUsePanel
        LoginAccountPanel monthlyCardExplainPanel RestoreBuyPanel CoinEventInfoPanel CommonReward1Panel
        CommonClothmallRewardPanel AccountSuspendedPanel CommonSubTipsPanel CommonReward2 BackTipsPanel CommonOpNativePanel`,
      component: `
        AdTicketsHotComp ArrowStep BgBoxComp CommonBoxComp CommonBoxMoveComp CommonChoseTipsComp CommonExtraTipsComp
        CommonHeadComp CommonHeadFrameComp CommonInstallOpenComp CommonMainOrderItemComp CommonStarTranComp CommonTaskComp
        CommonTips03Comp CommonVideoRewardComp comp_clickBlack comp_lightTran comp_recharge comp_rewardsitem comp_staritem
        Component6 CompRed CompRed1 CompRed2 GuideHandItem LevelExpSlider02 MenuTrialBtn ModelComp1 OnceLifeComp OrderBpassBtn
        OrderModelComp SideTaskRewardComp SubsidiaryRewardItem SubStepComp1 SubStepComp3 SubStepComp5 SubStepComp7 VideoGiftComp`,
      button: `
        BagBth01 BpassNewCloseBtn btn_buy1 btn_cloth BtnCancel ButtonComplete ButtonDailyTask ButtonHandbook Buttonpostbox
        CommonCancelBtn CommonCloseBtn CommonCoinComp CommonComposeBtn CommonComposeBtnSub CommonInstallBtn CommonItemComp
        CommonLightTranComp CommonOrderDetailsItem CommonShopBtn CommonSureBtn_2 CommonSureBtn_2_1 CommonSureBtn_2_3
        CommonSureBtn_2_4 CommonSureBtn_2_5 CommonSureBtn_2_6 CommonSureBtn_3 CommonSureBtn_3_1 CommonSureBtn_3_3
        CommonSureBtn_3_4 CommonSureBtn_3_5 CommonSureBtn_3_6 CommonSureBtn_4 CommonSureBtn_5 comp_coin_gold ComposeBth01
        ComposeBth01_1 ComposeBth02 ComposeBth02_1 EButton MainOrderItem MainOrderItem1 MenuBpassBtn MenuExclusiveBtn
        MenuParkBtn MenuPiggyBtn MenuSetBtn NewbipackOrderItem NewMainOrderItem`,
      combo: `
        LanguageomboBox`,
    },
    plain: {
      component: `
        BgBoxBottomComp BgBoxTopComp BpassCanGetComp BpassItemBgComp BpassNewCanGetLightComp btn_openclose btn_receive
        CommonBoxBottomComp CommonBoxTopComp CommonFlyTipsComp CommonHeadIconComp CommonSignComp CommonTips2Panel
        CommonVideoBgComp CompBottle CompNoticeDes Component10 Component5 ComponentClock ComppiggyCount CompSubscribe
        GuideArrowComp GuideClickTranComp GuideHand_4 HandbookModelComp HomeChristmasBg HomeDuanwuBg HomeHalloweenBg
        HomeLabourBg HomeLoveBg HomeMoonBg HomeNewYearBg HomeXiarijiBg ItemLevelComp ItemQualityComp LanguageomboBox_popup
        LevelShineStarComp LevelShineStarComp1 ModelComp2 RechargeTimeComp SideTaskOrderModelComp SubStepComp1_1 SubStepComp3_1
        SubStepComp3_2 SubStepComp5_1 SubStepComp5_2 SubStepComp7_1 SubStepComp7_2`,
      button: `
        btn_buy CommonBtn1 CommonBtn3 ComposeBtn`,
      progress: `
        LevelExpSlider03 ProgressBar`,
      label: `
        Label1`,
    },
    ids: {
      CommonSignPanel: 'nud6ch',
      GuideHandItem: 'xwxsj',
      GuideArrowComp: 'pdj31iqh4e9',
      VideoGiftComp: 'mgmn1iqh4eo',
      CommonVideoRewardComp: 'mgmn7n',
      OrderBpassBtn: 'qe1c9e1ng',
      star2: 'righ1iqh4fi',
    },
    first: `
      CommonCoinPanel CommonTransitionPanel TransitPanel CommonLoadingPanel CommonAlertPanel CommonTipsPanel CommonTips3Panel
      CommonFlyTipsComp MenuBpassBtn MenuExclusiveBtn MenuParkBtn MenuPiggyBtn MenuTrialBtn
      star book_0 xz1 Z35`,
  },
  Main: {
    id: 'rwethkho',
    name: 'Main',
    path: 'ui/Main',
    coded: {
      panel: `
        SynthesisDetailsPanel LevelPanel LvUpPanel ClothBoxDetailsPanel`,
      component: `
        ClothBoxDetailsItem GrowItem`,
      button: `
        DetailItemComp`,
    },
    plain: {
      component: `
        Component1 Component3 Component5 ComponentSource LvUpRewardItemComp`,
      progress: `
        LevelBar`,
    },
  },
  Loading: {
    id: '415645im',
    name: 'Loading',
    path: 'local/ui/Loading',
    coded: {
      panel: `
        LoadingPanel FixUserPanel CommonIDPanel DelUserPanel HeadFrameHomePanel LangPanel`,
      component: `
        HeadFrameHomeItemComp`,
      button: `
        btn_buy2 CommonCloseBtn CommonSureBtn_4 LanguagBtn`,
    },
    plain: {
      button: `
        AccountBtn`,
    },
    first: 'LoadingPanel CommonIDPanel logo',
  },
  Home: {
    id: '6aranmjd',
    name: 'Home',
    path: 'ui/Home',
    coded: {
      panel: `
        MenuPanel`,
      component: `
        MapBaseComp MapBuildingComp MapClickComp MapDialogueComp MapDialoguePopPanel MapDialogueRoleComp MapDialogueTextComp
        MapExpressionPopPanel MapHitComp MapSelectItemComp MapSelectSliderComp MapSubgradeComp MapTaskPopPanel
        MapUIExpressionPopPanel MenuLeftListComp MenuListComp MenuMapComp MenuShowProGressComp SideTaskComp
        TaskChapterRewardComp`,
      button: `
        btn_cloth CoinEventPackBtn LuckyDrawBtn MapSelectItem MenuClothpackBtn MenuDiscussBtn MenuEquityBtn MenuFreeGiftBtn
        MenufreepackBtn MenuFristEventBtn MenuFristGiftBtn MenuNewbipackBtn MenuOrderpackBtn`,
    },
    plain: {
      component: `
        MapDialoguePopComp SideTaskModelComp TaskRewardItemComp`,
    },
    ids: {
      MenuMapComp: 'm5p45w',
      MapDialoguePopPanel: 'q9ovzx',
      MapDialoguePopComp: 'mh3vr0',
      MapExpressionPopPanel: 'i7dar6',
      MapUIExpressionPopPanel: 'fhnwwv',
      SideTaskModelComp: 'fxfrre',
      MenuDiscussBtn: 'nky6e19k',
      MenuNewbipackBtn: 'twc09e2yi',
      MenuOrderpackBtn: 'twc09e2yj',
      MapDialogueComp: 'rdqm6c',
      MapDialogueRoleComp: 'rdqm6d',
      MapDialogueTextComp: 'rdqm6m',
      MapClickComp: '8jyapr',
      MapSelectItem: 'fgekpt',
      MapSelectSliderComp: 'fgekqy',
      MapTaskPopPanel: 'na55zv',
      MapSubgradeComp: 'rfcd5u',
      MenuPanel: 'o01v0',
      TaskChapterRewardComp: 'a9vd9e2fs',
      TaskRewardItemComp: 'a9vd9e2ft',
      btn_cloth: 'cjo06t',
      SideTaskComp: 'mtuyrc',
      MenuShowProGressComp: 'pp7r9e1to',
      LuckyDrawBtn: 'qvp229e334',
      MenuListComp: 'twc09e2ya',
      MenuFristGiftBtn: 'twc09e2yb',
      MenuFristEventBtn: 'twc09e2yc',
      MenuClothpackBtn: 'twc09e2yd',
      MenuEquityBtn: 'twc09e2ye',
      MenufreepackBtn: 'twc09e2yf',
      CoinEventPackBtn: 'twc09e2yh',
      MenuLeftListComp: 'twc09e2yl',
      MenuFreeGiftBtn: 'uidz9e2yz',
      MapBaseComp: 'vnq45x',
      MapBuildingComp: 'vnq45y',
      MapHitComp: 'vnq45z',
      MapSelectItemComp: 'vnq467',
    },
    first: '*',
  },
  Compose: {
    id: '8q66xlm7',
    name: 'Compose',
    path: 'ui/Compose',
    coded: {
      panel: `
        ComposePanel ComposeBag LampPanel DoubleCoinPanel SellTipsPanel BuyBagVipPanel`,
      component: `
        Component5 composeBgComp ComposeGridCompBg composeListComp ExtraItem3 FillItem GirdAddTranComp GridComp
        NewbipackEnterComp OrderComp OrderPackEnterComp`,
      button: `
        BagItem btn_jiasu01 btn_jiasu02 btn_sell btn_undo btn_unlock CoinEventItem ExtraItem MainOrderItem NoOrderItem
        OrderDetailsItem OrderItem OrderKingItem OrderPiggyItem SubsidiaryOrderItem SubsidiaryOrderItem2`,
    },
    plain: {
      component: `
        BagListComp BagVipComp BoxTranComp CircleBTranComp ClaimTranComp com_item ComCloud comp_lightRing comp_loader_item
        CompCharge CompCharger Component2 Component3 ComponentList2 ComponentScissors ComposeBallComp ComposeBgTempComp
        ComposeCloudComp ComposeItemDetailsComp CompRemainCount CompTime VipBagSlot`,
      button: `
        ButtonBuy1 Component1 LampItem`,
      progress: `
        ProgressBar`,
    },
    ids: { OrderPackEnterComp: 't0qi6k' },
  },
  Task: {
    id: 'txakvn19',
    name: 'TASK',
    path: 'ui/TASK',
    coded: {
      panel: `
        TaskPanel NoChapterPanel OpenChapterPanel ChapterRewardPanel NewChapterPanel TaskDetailsPanel`,
      component: `
        TaskChapterRewardComp TaskClothTipsComp TaskComp TaskDetailsComp TaskDetailsItemComp TaskJumpComp TaskNodeComp
        TaskShowTaskComp TaskShowTaskComp1 TaskTipsBgComp`,
    },
    plain: {
      component: `
        ChapterOpenModelComp NoChapterModelComp TaskIconComp TaskRewardItemComp`,
      button: `
        btn_new`,
    },
    ids: {
      ChapterOpenModelComp: 'a7jh1r',
      TaskPanel: 'g4mr0',
      TaskComp: 'g4mrk',
      btn_new: 'ido41e',
      NoChapterPanel: 'ido41f',
      NewChapterPanel: 'ido41h',
      ChapterRewardPanel: 'ido41i',
      OpenChapterPanel: 'ido4w',
      TaskShowTaskComp: 'iudzq',
      TaskChapterRewardComp: 'iudzv',
      TaskJumpComp: 'jako3a',
      NoChapterModelComp: 'kgth1s',
      TaskDetailsItemComp: 'knu22x',
      TaskRewardItemComp: 'kt972k',
      TaskDetailsComp: 'misx2p',
      TaskIconComp: 'ntrl35',
      TaskDetailsPanel: 'qmte2a',
      TaskShowTaskComp1: 'twc037',
      TaskTipsBgComp: 'twc038',
      TaskClothTipsComp: 'twc039',
      TaskNodeComp: 'x9dj2h',
    },
  },
  Shop: {
    id: 'up4h5sqv',
    name: 'Shop',
    path: 'ui/Shop',
    coded: {
      panel: `
        ShopPanel MonthlyCardGetPanel MonthlyCardBuyPanel BagVipWeeklyPanel`,
      component: `
        BagVipComp MonthlyCardComp MonthlyCardRewardComp shopBgComp ShopGridComp ShopGridComp02 ShopMothlyCardComp
        ShopNoTimeComp ShopPanelNodeComp ShopTimeComp`,
      button: `
        btn_refresh`,
    },
    plain: {
      component: `
        ShopTempComp`,
      button: `
        ShopLabBtn`,
    },
  },
  SideTask: {
    id: 'iojxz6h7',
    name: 'SideTask',
    path: 'ui/SideTask',
    coded: {
      panel: `
        SideTaskPanel LimitTaskPanel`,
      component: `
        NPCComp SideTaskChoseComp`,
    },
    plain: {
      component: `
        LimitTaskRewardNodeComp SideTaskModelComp SideTaskRewardNodeComp`,
    },
  },
  Wardrobe: {
    id: 'tueup1zd',
    name: 'Wardrobe',
    path: 'ui/Wardrobe',
    coded: {
      panel: `
        WardrobeDetailPanel WardrobePanel`,
      button: `
        btn_left btn_parts btn_right btn_save comp_clothSelect`,
    },
    plain: {
      component: `
        comp_clothQuality`,
    },
    ids: { comp_clothQuality: 'g4mrh', comp_clothSelect: 'g4mri', btn_parts: 'g4mrj', btn_save: 'g4mrk', WardrobeDetailPanel: 'g4mr7' },
  },
  Guide: {
    id: '4jyzsfnv',
    name: 'Guide',
    path: 'ui/Guide',
    coded: {
      panel: `
        GuidePanel WeakGuidePanel`,
      component: `
        DialogItemNpc WeakGuideHandComp`,
    },
    plain: {
      component: `
        GuideBg GuideMaskComp GuideTipsComp WeakGuideTip`,
    },
    ids: {
      GuidePanel: 'sfvd0',
      DialogItemNpc: 'msk71f',
      GuideMaskComp: 'n6et23',
      GuideBg: 'sfvde',
      WeakGuideTip: '4jmpr',
      GuideTipsComp: 'pov022',
      WeakGuidePanel: '4jmpp',
      WeakGuideHandComp: '4jmpq',
    },
  },
  Gift: {
    id: 'h1ofo41o',
    name: 'Gift',
    path: 'ui/Gift',
    coded: {
      panel: `
        RespackPanel NewbipackPanel freegiftPanel EquityCenterPanel RedeemPanel LimitDiscountPanel OrderPackPanel
        AdTicketsPackPanel BundlesPanel DiscountBubblePanel BundlesContainer BundlesContainer1`,
      component: `
        AdTicketsItem CardInvite CardMonthly CardPass CardPassBgComp CardPiggy CardVipBag ECAdCardItem ECGrowItem
        ECOrderPackItem EquityCenterItem freeGiftGemComp GiftNewbipackRewardComp LimitDiscountItem NewbipackRewardComp
        NoCardItem OrderPackItemComp SpeicalOrderItemComp`,
    },
    plain: {
      component: `
        ClockComp DiscountBubbleItem DiscountBubbleItem2 GiftLabelComp_2 NewbiPackTimeComp OrderPackRewardComp
        SpecialOrderBgComp`,
    },
    ids: { ECAdCardItem: 'rtchi67', ECGrowItem: 's7ppi6m' },
  },
  Handbook: {
    id: 'sz3i1mkb',
    name: 'Handbook',
    path: 'ui/Handbook',
    coded: {
      panel: `
        HandbookPanel HandbookDetailsPanel HandbookRoleDetailsPanel HandbookClothDetailsPanel`,
      component: `
        HandbookClothItem HandbookDetailItem HandbookRoleItem`,
      button: `
        HandbookClothDetailsItem HandbookItem ItemButton`,
    },
    plain: {
      component: `
        btn_receive Component2 ComponentSource`,
    },
  },
  Mail: {
    id: 'nx6jpkmw',
    name: 'Mail',
    path: 'ui/Mail',
    coded: {
      panel: `
        MailPanel MailBoxPanel`,
      component: `
        MailItem`,
    },
    plain: {
      component: `
        AppendixComp Component1`,
    },
  },
  DailyTask: {
    id: '380gamee',
    name: 'DailyTask',
    path: 'ui/DailyTask',
    coded: {
      panel: `
        DailyTaskPanel`,
      component: `
        DailyTaskItem`,
      button: `
        RefreshButton`,
    },
    plain: {
      component: `
        DailyTaskSum`,
    },
  },
  BpassNew: {
    id: 'dbqil1zq',
    name: 'BpassNew',
    path: 'ui/BpassNew',
    coded: {
      panel: `
        BpassNewMainPanel BpassNewExplainPanel BpassNewToGoPanel BpassNewBuyPanel BpassNewMainTitleLightComp`,
      component: `
        BapssNewSmallLockComp BpassNewBehindComp BpassNewExplainArrowComp BpassNewExplainComposeComp BpassNewExplainItemComp
        BpassNewExplainLvComp BpassNewExplainRewardComp BpassNewFrontComp BpassNewGoldBuyTipsComp BpassNewGoldItemComp
        BpassNewGoldSpeicalComp BpassNewLockComp BpassNewMainLightComp BpassNewNormalItemComp BpassNewRewardComp
        BpassNewTitleComp`,
    },
    plain: {
      component: `
        BpassNewExplainTipsComp BpassNewGoldComp BpassNewleafComp BpassNewLvComp BpassNewRewardNumComp BpassNewSweetsItemBgComp
        BpassNewSweetsWaveComp BpassNewWaterComp BpassNewWindowBgComp Component1`,
      button: `
        BpassNewGetBtn BpassNewSweetGetBtn`,
      progress: `
        BpassNewSlider`,
    },
  },
  Sign: {
    id: '5dwe8uwr',
    name: 'Sign',
    path: 'ui/Sign',
    coded: {
      panel: `
        SignShowMorePanel SignMainPanel`,
      component: `
        SignMainNodeComp SignRewardComp SignShowMoreNodeComp SignShowMoreRewardComp`,
    },
    plain: {},
  },
  Subsidiary: {
    id: 'kp28rpjt',
    name: 'Subsidiary',
    path: 'ui/Subsidiary',
    coded: {
      panel: `
        SubsidiaryEventPanel SubsidiaryRewardPanel`,
      component: `
        SubsidiaryEventItem`,
      button: `
        ButtonStartSub ButtonStartSub2`,
    },
    plain: {
      component: `
        Component2 ItemBg SubRewardComp1`,
      progress: `
        ComponentProgressBar`,
    },
  },
  Grow: {
    id: 'qh3upuxb',
    name: 'Grow',
    path: 'ui/Grow',
    coded: {
      panel: `
        GrowMainPanel`,
      component: `
        GrowListItemComp GrowMainNodeComp`,
    },
    plain: {
      component: `
        GrowLvComp GrowRewardComp`,
    },
  },
  Notice: {
    id: '6s64gu9a',
    name: 'Notice',
    path: 'ui/Notice',
    coded: {
      panel: `
        NoticePanel`,
      component: `
        NoticeActivityComp NoticeBpassComp NoticeBpassItemComp NoticeLabourComp NoticeLuckyDrawComp NoticeMonthComp
        NoticeNodeComp NoticePiggyComp NoticeWeekComp`,
      button: `
        NoticeLabelBtn`,
    },
    plain: {
      component: `
        CompNoticeDes CompSubscribe NoticeActivityBgComp NoticeDesComp NoticeModelComp`,
    },
  },
  ClothMall: {
    id: 'uj8e0v76',
    name: 'ClothMall',
    path: 'ui/ClothMall',
    coded: {
      panel: `
        ClothMallPanel ClothMallDetailsPanel`,
      component: `
        ClothMalItemComp ClothMallDetailsBgComp ClothMallDetailsNodeComp ClothMallListComp clothmallNewRedComp ClothMallNodeComp
        ClothMallStarComp CustomizeItemComp CustomizeItemNodeComp`,
      button: `
        ClothMallBtn ClothMallDetailsItem ClothMallPartBtn`,
    },
    plain: {},
    ids: {
      ClothMallListComp: 'chf21e',
      clothmallNewRedComp: 'k0nd1f',
      ClothMallStarComp: 'lyyox',
      ClothMallDetailsBgComp: 'ntn01d',
      ClothMallPanel: 'qggu0',
      ClothMallBtn: 'qggu1',
      CustomizeItemComp: 'qggu2',
      CustomizeItemNodeComp: 'qggu3',
      ClothMallNodeComp: 'qggu4',
      ClothMallDetailsPanel: 'qggu5',
      ClothMallDetailsItem: 'qggub',
      ClothMallDetailsNodeComp: 'qgguh',
      ClothMalItemComp: 'qgguj',
      ClothMallPartBtn: 'qgguk',
    },
  },
  CoinEvent: {
    id: 'vfc2rgy7',
    name: 'CoinEvent',
    path: 'ui/CoinEvent',
    coded: {
      panel: `
        CoinEventPanel`,
      button: `
        CoinItem`,
    },
    plain: {
      component: `
        ChristmasAnimaComp ChristmasBg ChristmasBg1 ChristmasBgComp1 CoinEventNode HalloweenGoodsComp ListContainer
        ModleComponent SliderComp SpringAnima1Panel SpringAnima2Panel`,
      progress: `
        ProgressBar1`,
    },
  },
  PiggyBank: {
    id: 'x8srhm1g',
    name: 'PiggyBank',
    path: 'ui/PiggyBank',
    coded: {
      panel: `
        PiggyBankPanel PiggyTipsPanel AnimaFull`,
      button: `
        BtnCancel`,
    },
    plain: {
      component: `
        AnimaNormalDiamond AnimaNormalPower AnimaNormalStar CompBottleContainer ComponentBottle CompProgress PiggyTimeComp`,
    },
  },
  DailyAndWeekTask: {
    id: 'egnmwc0m',
    name: 'DailyAndWeekTask',
    path: 'ui/DailyAndWeekTask',
    coded: {
      panel: `
        VideoTaskPanel`,
      component: `
        VideoAimComp VideoTaskComp VideoTaskIconComp`,
    },
    plain: {
      component: `
        VideoTaskTimesTipsComp`,
    },
  },
  LuckyDraw: {
    id: 'ixhhjncq',
    name: 'LuckyDraw',
    path: 'ui/LuckyDraw',
    coded: {
      panel: `
        LuckyDrawPanel LuckyDrawPreviewPanel LuckyDrawRewardPanel`,
      component: `
        LuckyDrawBtnComp LuckyDrawMainItemComp LuckyDrawPreviewComp LuckyDrawRewardComp LuckyDrawSeniorComp
        LuckyDrawSeniorListComp LuckyDrawStarComp`,
    },
    plain: {
      component: `
        LuckyCircularComp LuckyDrawRecordComp`,
    },
  },
};
